// How an answer looks and sounds: coins that fly into their counter, and a tone for right or wrong.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/particle_system.h"
#include "mission/question/mission_context.h"

namespace Kelmo::App::Mission {

class CoinPanel : public BehaviourV2 {
    DESCRIBED
public:
    void SetCoinTravelAnimation(bool on) { coinAnimationActive = on; }
    void SetAudioFeedback(bool on) { audioFeedbackActive = on; }

private:
    void OnDisabled() override;
    void OnUpdate(float seconds) override;
    void OnQuestionAnswered(const Ref<AnswerActionParameters>&);
    void LetCoinsFly(Vec2 start);

    Ref<ParticleSystem> coins;
    Ref<Node> counter;  // as far as the header's own is
    Ref<Sequence> sound;
    bool coinAnimationActive = false;
    bool audioFeedbackActive = true;
};

}  // namespace Kelmo::App::Mission
