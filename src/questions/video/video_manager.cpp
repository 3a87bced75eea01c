#include "questions/video/video_manager.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/scene/wake_lock.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(VideoManager, property<&T::player, &T::controls, &T::image, &T::fitter, &T::slider, &T::playButton>())

void VideoManager::AfterAwake() {
    frameRateAdjuster = graph->GetOrDefault<IFrameRateAdjuster>({});
    player->loaded.Add(*this, [this](bool canBePlayed) { OnLoaded(canBePlayed); });
    player->failed.Add(*this, [this] { GiveUp(); });
    player->started.Add(*this, [this] { UpdatePlayImage(); });
    player->seeked.Add(*this, [this] { OnSeeked(); });
    player->ended.Add(*this, [this] { OnEnded(); });
    slider->onPointerDownEvent.Add(*this, [this](Pointer&) { BeginScrubbing(); });
    slider->onPointerUpEvent.Add(*this, [this](Pointer&) { EndScrubbing(); });
    controls->tapped.Add(*this, [this] { OnTapped(); });
    playButton->Get<IButton>()->onClick.Add(*this, [this] { PlayPause(); });
    HideImage();
}

void VideoManager::OnEnabled() {
    SetSeeking(false);
    SetWatching(true);
}

void VideoManager::OnDisabled() {
    SetWatching(false);
    SafeKill(delayedPlay);
    isLoading = seeking = scrubbing = false;
    if (slider) slider->interactable = false;
    HideImage();
}

// Another screen has stopped the film, or kept it from being loaded.
void VideoManager::GoOn() {
    if (url.empty() || image->color.a > 0 || isLoading) return;
    if (!player->IsPrepared()) return Load(url);
    image->color.a = 1;
    if (isMeantToPlay) Play();
}

// A child that watches touches nothing, and is there all the same.
void VideoManager::SetWatching(bool on) {
    WakeLock& lock = node->stage.Shared<WakeLock>();
    on ? lock.Acquire() : lock.Release();
    if (frameRateAdjuster) frameRateAdjuster->SetEnableFrameRateAdjuster(!on);
}

void VideoManager::StretchImageFullScreen(Node& rectangle) {
    constexpr float quarterTurn = 90;
    const Vec2 room = rectangle.Parent()->RealSize();
    if (room.x <= 0 || room.y <= 0) return;
    const bool rotated = room.y >= room.x;
    const Vec2 half = rotated ? Vec2{room.y / room.x, room.x / room.y} * 0.5f : Vec2{0.5f, 0.5f};
    rectangle.anchors = {{0.5f - half.x, 0.5f - half.y}, {0.5f + half.x, 0.5f + half.y}};
    rectangle.rotation.z = rotated ? quarterTurn : 0;
}

// ---- loading ----

void VideoManager::Load(const std::string& address) {
    if (address != url) tries = 0;
    url = address;
    StopVideo();
    HideImage();
    slider->SetValueWithoutNotify(0);
    isLoading = true;
    player->Open(url);
}

void VideoManager::OnLoaded(bool canBePlayed) {
    constexpr int mostTries = 3;
    if (!std::exchange(isLoading, false)) return;
    const Vec2 size = player->Size();
    if (!canBePlayed || size.x == 0 || size.y == 0) return ++tries < mostTries ? Load(url) : GiveUp();
    tries = 0;
    fitter->ratio = size.x / size.y;
    fadeIn = Animate().Append(FromTo(0.0f, 1, 0.5f, [this](float alpha) { image->color.a = alpha; }));
    OnPrepared();
}

void VideoManager::GiveUp() {
    logger->Error("Video \"{0}\" could not be loaded", url);
    tries = 0;
    SkipToEnd();
}

void VideoManager::HideImage() {
    SafeKill(fadeIn);
    if (image) image->color.a = 0;
}

// ---- playing ----

void VideoManager::PlayPause() {
    if (player->IsPlaying()) {
        Pause();
    } else {
        OnPlayPressed();
        if (!player->IsPrepared() && !isLoading) Load(url);
        Play();
    }
    controls->ResetTimer();
}

void VideoManager::Play() {
    isMeantToPlay = true;
    player->Play();
    UpdatePlayImage();
}

void VideoManager::PlayAfter(float seconds) {
    delayedPlay = Animate().Wait(seconds).Call([this] { Play(); });
}

// Nothing that is under way starts it again.
void VideoManager::Pause() {
    SafeKill(delayedPlay);
    isMeantToPlay = false;
    player->Pause();
    SetSeeking(false);
    UpdatePlayImage();
}

void VideoManager::StopVideo() {
    Pause();
    player->Stop();
}

void VideoManager::OfferRetry() {
    slider->SetValueWithoutNotify(1);
    controls->SetIcon(VideoControls::Icon::Retry);
    controls->ShowAndStay();
}

void VideoManager::UpdatePlayImage() {
    using enum VideoControls::Icon;
    controls->SetIcon(seeking && !scrubbing ? Seeking : player->IsPlaying() ? Pause : Play);
}

// ---- seeking ----

void VideoManager::OnUpdate(float) {
    if (seeking || !player->IsPlaying() || player->Frame() == skipFrame || player->FrameCount() == 0) return;
    slider->SetValueWithoutNotify(static_cast<float>(player->Frame()) / static_cast<float>(player->FrameCount()));
}

void VideoManager::BeginScrubbing() {
    scrubbing = true;
    Pause();
    controls->ShowAndStay();
    OnScrubbingBegun();
}

void VideoManager::EndScrubbing() {
    controls->ResetTimer();
    scrubbing = false;
    Seek(slider->Value());
}

void VideoManager::Seek(float share) {
    if (share >= 0.999f) return SkipToEnd();
    if (!player->IsPrepared()) return;
    player->SeekFrame(static_cast<long>(static_cast<float>(player->FrameCount()) * share));
    SetSeeking(true);
    UpdatePlayImage();
}

void VideoManager::OnSeeked() {
    if (!seeking) return;
    skipFrame = player->Frame();
    SetSeeking(false);
    Play();
}

void VideoManager::SetSeeking(bool on) {
    seeking = on;
    slider->interactable = !on;
}

}  // namespace Kelmo
