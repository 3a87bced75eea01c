// The pause: the game and its sounds run down within a moment, and up again.
#pragma once

#include "core/i18n/babel.h"
#include "engine/animation/animator.h"
#include "minigames/runner/game/sfx_manager.h"
#include "minigames/trainer/game_button.h"
#include "mission/minigames/run_pause.h"
#include "mission/session/quiz_session_manager.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::Runner {

class TimeAndAudioScaler : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float SPEED = 2.5f;  // in a real second

    void SetTimeScaleWithSmoothing(float target) { targetTs = target; }
    void SetAudioScaleWithSmoothing(float target) { targetAudio = target; }
    void SetTimeAndAudioScaleWithSmoothing(float time, float audio);

private:
    void OnUpdate(float) override;
    void WhenGameFinished() { canUpdate = false; }
    void SfxManagerSetter(const Ref<ThreeWayQSfxManager>&);

    std::optional<float> targetTs, targetAudio;  // each is held once it has been reached
    float musicPitch = 1;
    bool canUpdate = true;
    Ref<ThreeWayQSfxManager> manager;
};

class ThreeWayQPauseScreenManager : public BehaviourV2, public IRunPause {
    DESCRIBED
public:
    void SetTimeScaler(const Ref<TimeAndAudioScaler>& scaler) { timeScaler = scaler; }
    void SetSelfStatus(bool isShow) override;
    void StopAtOnce() override;
    void Toggle() override { SetSelfStatus(!node->IsSwitchedOn()); }

private:
    void OnEnabled() override;

    Ref<Babel> babel;
    Ref<App::Mission::QuizSessionManager> quizSessionManager;
    Ref<Animator> animator;
    Ref<Node> Background;
    Ref<LabelButton> lblPause;
    Ref<KelmoButtonContent> btnNext, btnResume;
    Ref<TimeAndAudioScaler> timeScaler;
    bool isInMission = true;
};

}  // namespace Kelmo::Runner
