#include "questions/video/video_controls.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(VideoControls,
    inject<&T::imageSet>(),
    property<&T::controls, &T::playImage, &T::pauseIcon, &T::seekingIcon, &T::delay, &T::fadeDuration>())

void VideoControls::SetIcon(Icon icon) {
    switch (icon) {
        case Icon::Play: playImage->sprite = (*imageSet)[ImagesEnum::Play]; return;
        case Icon::Pause: playImage->sprite = pauseIcon; return;
        case Icon::Seeking: playImage->sprite = seekingIcon; return;
        case Icon::Retry: playImage->sprite = (*imageSet)[ImagesEnum::Retry]; return;
    }
}

void VideoControls::ResetTimer() {
    StopTimer();
    SetVisible(true);
    controls->alpha = 1;
    timer = Animate().Wait(delay).Call([this] { Fade(false); });
}

void VideoControls::StopTimer() {
    if (timer) timer->Stop();
}

void VideoControls::Toggle() {
    if (visibleControls)
        Fade(false);
    else
        Fade(true).Wait(delay).Call([this] { Fade(false); });
}

void VideoControls::ShowAndStay() { Fade(true); }

Sequence& VideoControls::Fade(bool in) {
    StopTimer();
    SetVisible(in);
    timer = Animate().Append(To<&CanvasGroup::alpha>(*controls, in ? 1.0f : 0.0f, fadeDuration));
    return *timer;
}

void VideoControls::HideAtOnce() {
    StopTimer();
    if (!controls) return;  // it is being destroyed
    SetVisible(false);
    controls->alpha = 0;
}

void VideoControls::SetVisible(bool on) { visibleControls = controls->interactable = controls->blocksTouches = on; }

}  // namespace Kelmo
