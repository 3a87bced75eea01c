// Numbers that count up, for the ends of missions that animations lead through.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/text/text.h"

namespace Kelmo::App::Mission {

// Fast at first, and slower towards its target.
class UpdateScoreAnimatedHelper : public Component {
    DESCRIBED
public:
    void UpdateScore(int oldvalue, int targetvalue);

private:
    Routine Count(int startingScoreValue, int targetScoreValue);

    Ref<Text> TextScore;
    float LERPSPEED = 5;
    Ref<RoutineJob> showScorer;
};

// The coins of one bonus, which fly to the counter.
class RichMessageScript : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(int coinAmount) { coinText->text = FormatText("+{0}", coinAmount); }
    void RunAnimation() { _animation->SetTrigger("Run"); }

private:
    void OnStarted() override { _animation->Reset(); }

    Ref<Animator> _animation;
    Ref<Text> coinText;
};

}  // namespace Kelmo::App::Mission
