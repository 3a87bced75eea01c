/*
 * Plays requested films with a play button, a close button and a slider that both shows and sets
 * the position. Holding the slider pauses the film, letting go starts a seek, and the finished
 * seek plays on; seeking and scrubbing keep OnUpdate and the slider's own events from working
 * against each other. The film's end and the close button both go through CloseScreen, which tells
 * the VideoPlayerController.
 */
#include "junior/video/video_player_manager.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/client/event_logger_controller.h"
#include "junior/video/video_player_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(VideoPlayerManager,
    property<&T::playIcon, &T::pauseIcon, &T::seekingIcon, &T::replayIcon>(),
    property<&T::delayControlsVisibility, &T::fadeControlDuration>(),
    child<&T::play>(), child<&T::close>(), child<&T::slider>())

void VideoPlayerManager::OnCreated() {
    // The base comes first, as it finds the videoPlayer that is used below.
    FilmScreen::OnCreated();
    playImage = play->node->Find("icon")->Get<Picture>();
    Use<VideoPlayerController>().OnPlayRequested.Add(*this, [this](const std::string& to) { OnPlayRequested(to); });
    videoPlayer->started.Add(*this, [this] { UpdatePlayIcon(); });
    videoPlayer->seeked.Add(*this, [this] { OnSeekCompleted(); });
    play->clicked.Add(*this, [this] { PlayPause(); });
    close->clicked.Add(*this, [this] { OnExitPressed(); });
    slider->onPointerDownEvent.Add(*this, [this](Pointer&) { OnSliderDown(); });
    slider->onPointerUpEvent.Add(*this, [this](Pointer&) { OnSliderUp(); });
    slider->onValueChanged.Add(*this, [this](float share) { OnSliderChanged(share); });
}

// ---- playing ----

void VideoPlayerManager::OnPlayRequested(const std::string& address) {
    // A closing still fading would switch the node off at its end, and the new film with it.
    if (closeScreenTween) closeScreenTween->Stop();
    if (controlsTween) controlsTween->Stop();
    hasWatchedVideo = seeking = scrubbing = false;
    skipFrame = -1;
    slider->interactable = true;
    // Without notifying, or OnSliderChanged would take the reset for a seek.
    slider->SetValueWithoutNotify(0);
    Open(address);
}

void VideoPlayerManager::OnPrepared() {
    // Only now, so a film that cannot be opened does not silence the scene.
    Use<AudioController>().StopAllAudio();
    UpdatePlayIcon();
}

void VideoPlayerManager::OnUpdate(float) {
    if (!videoPlayer->IsPlaying() || seeking || videoPlayer->Frame() == skipFrame) return;
    // At least 1, as the count may be 0 and is divided by. Frame 150 of 600 puts the slider at
    // 0.25.
    const auto frames = static_cast<float>(std::max(1L, videoPlayer->FrameCount()));
    slider->SetValueWithoutNotify(static_cast<float>(videoPlayer->Frame()) / frames);
}

void VideoPlayerManager::PlayPause() {
    // Paused, the controls stay; playing on, they go after the delay.
    if (videoPlayer->IsPlaying()) {
        videoPlayer->Pause();
        ShowControls();
    } else if (videoPlayer->IsPrepared()) {
        ShowControls();
        HideControls(delayControlsVisibility);
        videoPlayer->Play();
    }
    UpdatePlayIcon();
}

// The controls stay, so that the child sees its way out.
void VideoPlayerManager::SkipToEnd() {
    // Nothing is reported here: the screen stays open until it is closed, or the slider is moved
    // back.
    videoPlayer->Stop();
    ShowControls();
    UpdatePlayIcon();
}

void VideoPlayerManager::OnGivenUp() {
    SkipToEnd();
    Use<VoiceLines>().SayNotNow();
}

void VideoPlayerManager::OnEndReached() {
    // Set before CloseScreen, which passes it on as the outcome.
    hasWatchedVideo = true;
    UpdatePlayIcon();
    CloseScreen();
}

void VideoPlayerManager::OnExitPressed() {
    // Switched off at once, so a child who leaves does not sit through the fade.
    node->SetActive(false);
    videoPlayer->Stop();
    Use<EventLoggerController>().LogVideoSkipped(url);
    CloseScreen();
}

// No button works while it fades, or the film would be reported twice.
void VideoPlayerManager::CloseScreen() {
    mainCanvasGroup->interactable = slider->interactable = false;
    closeScreenTween = Animate()
                           .Append(To<&CanvasGroup::alpha>(*mainCanvasGroup, 0, 1).Delay(0.5f))
                           .Call([this] { node->SetActive(false); });
    Use<AudioController>().StartBackgroundMusic();
    // Sent at once, not after the 1.5 seconds of waiting and fading. The tween is stored by then,
    // so a listener that asks for another film right away can still stop it.
    Use<VideoPlayerController>().NotifyVideoClosed(hasWatchedVideo);
}

// ---- seeking ----

void VideoPlayerManager::OnSliderDown() {
    videoPlayer->Pause();
    scrubbing = true;
    ShowControls();
}

void VideoPlayerManager::OnSliderUp() {
    // Cleared before OnSliderChanged, which ignores changes while scrubbing; thus a whole drag
    // makes a single seek. A release without a press does nothing.
    if (!std::exchange(scrubbing, false)) return;
    // Before the seek, as a slider let go at its end calls ShowControls, which has to win over
    // this hiding.
    HideControls(delayControlsVisibility);
    OnSliderChanged(slider->Value());
}

void VideoPlayerManager::OnSliderChanged(float share) {
    if (scrubbing || !videoPlayer->IsPrepared()) return;
    if (share > 0.999f) return SkipToEnd();
    // A share of 0.5 in 600 frames seeks frame 300. The slider then stays locked until the seek is
    // done, so no second one can start in between.
    videoPlayer->SeekFrame(static_cast<long>(static_cast<float>(videoPlayer->FrameCount()) * share));
    slider->interactable = false;
    seeking = true;
    UpdatePlayIcon();
}

void VideoPlayerManager::OnSeekCompleted() {
    // Ignores a seek that a new request has cleared, or that ends after the screen was left.
    if (!std::exchange(seeking, false) || !IsRunning()) return;
    videoPlayer->Play();
    // OnUpdate leaves the slider alone until the film has moved on from this frame.
    skipFrame = videoPlayer->Frame();
    slider->interactable = true;
    UpdatePlayIcon();
}

// ---- the controls ----

void VideoPlayerManager::OnPointerUp(Pointer& pointer) {
    ShowControls();
    // After a drag, or while the film is paused, no hiding is planned.
    if (!pointer.isDragging && videoPlayer->IsPlaying()) HideControls(delayControlsVisibility);
}

void VideoPlayerManager::ShowControls() {
    // Stopped, not completed: a pending hiding must not reach the step that makes the controls
    // invisible.
    if (controlsTween) controlsTween->Stop();
    controlsCanvasGroup->interactable = controlsCanvasGroup->blocksTouches = true;
    controlsTween = Animate().Append(To<&CanvasGroup::alpha>(*controlsCanvasGroup, 1, fadeControlDuration));
}

void VideoPlayerManager::HideControls(float delay) {
    // Completed, not stopped, so that a fade-in just begun ends at full alpha before the delay
    // runs.
    if (controlsTween) controlsTween->Complete();
    controlsTween = Animate()
                        .Append(To<&CanvasGroup::alpha>(*controlsCanvasGroup, 0, fadeControlDuration).Delay(delay))
                        .Call([this] { UIExtension::SetVisible(*controlsCanvasGroup, false); });
}

void VideoPlayerManager::UpdatePlayIcon() {
    if (seeking && !scrubbing)
        playImage->sprite = seekingIcon;
    else if (videoPlayer->IsPlaying())
        playImage->sprite = pauseIcon;
    else
        playImage->sprite = IsAtEnd() ? replayIcon : playIcon;
}

bool VideoPlayerManager::IsAtEnd() const {
    // The last two frames count as the end: of 100, frames 98 and 99. Without the first check an
    // unknown length of 0 would pass too.
    return videoPlayer->FrameCount() > 0 && videoPlayer->Frame() >= videoPlayer->FrameCount() - 2;
}

}  // namespace Kelmo::Junior
