#include "minigames/runner/screen/pause.h"

#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_parts.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(TimeAndAudioScaler,
    on<&T::WhenGameFinished>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected),
    on<&T::SfxManagerSetter>(SignalsThreeWayQ::cmd_SfxManager_Setter))
DESCRIBE(ThreeWayQPauseScreenManager,
    inject<&T::babel, &T::quizSessionManager>(),
    property<&T::animator, &T::Background, &T::timeScaler, &T::isInMission>(),
    child<&T::lblPause>(), child<&T::btnNext>(), child<&T::btnResume>())

void TimeAndAudioScaler::SetTimeAndAudioScaleWithSmoothing(float time, float audio) {
    SetTimeScaleWithSmoothing(time);
    SetAudioScaleWithSmoothing(audio);
}

void TimeAndAudioScaler::SfxManagerSetter(const Ref<ThreeWayQSfxManager>& value) {
    manager = value;
    musicPitch = 1;
    canUpdate = true;
}

void TimeAndAudioScaler::OnUpdate(float) {
    if (!canUpdate) return;
    Clock& clock = node->stage.clock;
    const float most = SPEED * clock.realSeconds;
    if (targetTs) clock.scale = MovedTowards(clock.scale, *targetTs, most);
    if (!targetAudio || !manager) return;
    for (const Ref<AudioSource>& source : manager->GetAudioSources())
        source->SetPitch(MovedTowards(source->Pitch(), *targetAudio, most));
    if (musicPitch == *targetAudio) return;
    musicPitch = MovedTowards(musicPitch, *targetAudio, most);
    bus->Publish(AudioSignals::cmd_Music_ChangePitch, musicPitch);
}

// Out of a chest or on a card, no question comes after the run.
void ThreeWayQPauseScreenManager::OnEnabled() {
    const bool isLast = !isInMission || (quizSessionManager->session && quizSessionManager->session->ended);
    lblPause->ApplyModel(babel->GetText("Paused"));
    btnNext->ApplyModel(GameButton{.text = isLast ? babel->GetText("Leave") : babel->GetText("Next Question"),
                                   .skin_code = SkinModel::SKIN_CTA_SECONDARY}
                            .Model(GameSignals::cmd_lane_chooser_next));
    btnResume->ApplyModel(GameButton{.text = babel->GetText("Resume"), .image = ImagesEnum::ArrowRightPlay}.Model(
        SignalsThreeWayQ::cmd_Pause_Screen_Continue_Clicked));
}

void ThreeWayQPauseScreenManager::SetSelfStatus(bool isShow) {
    const float target = isShow ? 0 : 1;
    timeScaler->SetTimeAndAudioScaleWithSmoothing(target, target);
    node->SetActive(isShow);
    Background->SetActive(isShow);
    if (isShow) animator->Play("PauseScreenAnim");
}

void ThreeWayQPauseScreenManager::StopAtOnce() {
    SetSelfStatus(true);
    node->stage.clock.scale = 0;
}

}  // namespace Kelmo::Runner
