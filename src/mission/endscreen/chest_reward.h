// The treasure at the end of a whole mission: a present shakes, bursts open, and a chest with coins jumps out.
#pragma once

#include "mission/endscreen/reward_section.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class ChestRewardComponent : public BehaviourV2 {
    DESCRIBED
public:
    void StartRewardAnimation();

private:
    void OnDisabled() override;
    void AddAppearance(Sequence&);
    void AddShaking(Sequence&);
    void AddOpening(Sequence&);
    void PopReward();
    Tween Turn(float degrees, float seconds);

    Ref<QuizSessionManager> quizSessionManager;
    Ref<RewardSection> rewardSection;
    Ref<ImageReference> presentBox;
    Ref<Node> rewardIcon, beams, lightBeams, confetti;
    Ref<Sequence> presentBoxAnimation;
};

}  // namespace Kelmo::App::Mission
