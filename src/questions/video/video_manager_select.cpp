#include "questions/video/video_manager_select.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/video/select_question_signals.h"
#include "ui/buttons/contracts.h"
#include "ui/effects/round_effect.h"
#include "ui/widgets/back_and_next_buttons.h"

namespace Kelmo {

DESCRIBE(VideoManagerSelect,
    extends<VideoManager>(),
    inject<&T::isTablet>("isTablet"),
    property<&T::smallUI, &T::videoRect, &T::fullScreenButton, &T::fullScreenIcon, &T::rounded, &T::defaultSmallSize>(),
    on<&T::PlayVideo>(SelectQuestionSignals::cmd_Play_Video),
    on<&T::OnStopVideo>(SelectQuestionSignals::cmd_Stop_Video),
    on<&T::PauseVideo>(AudioSignals::cmd_Clip_Play),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

static constexpr float secondsBeforePlaying = 0.1f, secondsBeforeNext = 3;

void VideoManagerSelect::AfterAwake() {
    VideoManager::AfterAwake();
    fullScreenButton->Get<IButton>()->onClick.Add(*this, [this] { ToggleFullScreen(); });
    ApplySize();
}

void VideoManagerSelect::OnEnabled() {
    VideoManager::OnEnabled();
    bus->Publish(AudioSignals::cmd_Clip_Stop);
}

void VideoManagerSelect::OnDisabled() {
    VideoManager::OnDisabled();
    CancelGoToNextVideo();
    RevertFromFullScreen();
}

// ---- playing ----

void VideoManagerSelect::PrepareVideo(const std::string& address, bool autoPlay) {
    CancelGoToNextVideo();
    playsWhenPrepared = autoPlay;
    Load(address);
    if (autoPlay) controls->ResetTimer();
}

void VideoManagerSelect::OnPrepared() {
    if (playsWhenPrepared) return PlayAfter(secondsBeforePlaying);
    controls->ShowAndStay();
}

void VideoManagerSelect::PlayVideo() {
    CancelGoToNextVideo();
    playsWhenPrepared = true;
    Play();
    controls->ResetTimer();
}

// Whoever speaks falls silent, and shows it.
void VideoManagerSelect::OnPlayPressed() {
    CancelGoToNextVideo();
    playsWhenPrepared = true;
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    bus->Publish(AudioSignals::cmd_Clip_Play, Ref<AudioClip>());
}

void VideoManagerSelect::PauseVideo() {
    Pause();
    ShowUI();
}

void VideoManagerSelect::OnStopVideo() {
    CancelGoToNextVideo();
    playsWhenPrepared = false;
    StopVideo();
}

void VideoManagerSelect::ShowUI() { player->IsPlaying() ? controls->Toggle() : controls->ShowAndStay(); }

// ---- the end ----

void VideoManagerSelect::SkipToEnd() {
    StopVideo();
    OfferRetry();
}

// Its last picture often tells the answer.
void VideoManagerSelect::OnEnded() {
    videoFinished = true;
    player->Seek(0);
    OfferRetry();
    RevertFromFullScreen();
    RestartCountdown();
}

void VideoManagerSelect::OnUpdate(float seconds) {
    VideoManager::OnUpdate(seconds);
    if (isFullScreen) StretchImageFullScreen(*videoRect);  // the device may be turned
    const auto isPress = [](const Pointer& pointer) { return pointer.id == 0 && pointer.wentDown; };
    if (videoFinished && std::ranges::any_of(node->stage.pointers.All(), isPress)) RestartCountdown();
}

void VideoManagerSelect::RestartCountdown() {
    SafeKill(nextQuestionTimer);
    nextQuestionTimer =
        Animate().Wait(secondsBeforeNext).Call([this] { bus->Publish(ButtonSignals::cmd_Next_Button); });
}

void VideoManagerSelect::CancelGoToNextVideo() {
    SafeKill(nextQuestionTimer);
    videoFinished = false;
}

// ---- its size ----

void VideoManagerSelect::SetSmallSizeAsDefault() {
    defaultSmallSize = true;
    ApplySize();
}

void VideoManagerSelect::EnterFullScreen() {
    isFullScreen = true;
    videoRect->SetParent(*graph->Get<Node>("go://main-screens"));
    StretchImageFullScreen(*videoRect);
    ApplySize();
}

void VideoManagerSelect::RevertFromFullScreen() {
    if (!std::exchange(isFullScreen, false) || !videoRect) return;
    videoRect->anchors = {{0, 0}, {1, 1}};
    videoRect->rotation = {};
    ApplySize();
    videoRect->SetParent(*node);
}

void VideoManagerSelect::ApplySize() {
    videoRect->Get<AspectFitter>()->SetEnabled(!isFullScreen);
    if (isFullScreen) videoRect->size = {};
    for (const Ref<Node>& part : rounded) part->Get<RoundEffect>()->SetEnabled(!isFullScreen);
    fullScreenIcon->SetImage(isFullScreen ? ImagesEnum::FullScreenVideoClose : ImagesEnum::FullScreenVideo);
    smallUI->SetSmallSize(!isTablet || defaultSmallSize, isFullScreen);
}

}  // namespace Kelmo
