// How an answer looks and sounds: coins that fly up, and a tone for right or wrong.
#pragma once

#include "engine/animation/particle_system.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class CoinPanel : public BehaviourV2 {
    DESCRIBED
public:
    void SetCoinTravelAnimation(bool on) { coinAnimationActive = on; }
    void SetAudioFeedback(bool on) { audioFeedbackActive = on; }

private:
    void OnDisabled() override;
    void OnQuestionAnswered(const Ref<AnswerActionParameters>&);
    void LetCoinsFly(Vec2 start);

    Ref<QuizSessionManager> quizSessionManager;
    Ref<ParticleSystem> coins;
    Ref<Sequence> sound;
    bool coinAnimationActive = false;
    bool audioFeedbackActive = true;
};

}  // namespace Kelmo::App::Mission
