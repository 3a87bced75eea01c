// Plays the films that the VideoPlayerController is asked for, over the whole scene. A tap brings its controls.
#pragma once

#include "junior/common/button.h"
#include "junior/video/film_screen.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo::Junior {

class VideoPlayerManager : public FilmScreen, public PressHandler {
    DESCRIBED
    void OnCreated() override;
    void OnUpdate(float) override;
    void OnPointerUp(Pointer&) override;
    void OnPrepared() override;
    void OnGivenUp() override;
    void OnEndReached() override;

    void OnPlayRequested(const std::string& address);
    void PlayPause();
    void SkipToEnd();
    void OnExitPressed();
    void CloseScreen();

    void OnSliderDown();
    void OnSliderUp();
    void OnSliderChanged(float share);
    void OnSeekCompleted();

    void ShowControls();
    void HideControls(float delay);
    void UpdatePlayIcon();
    bool IsAtEnd() const;

    Ref<Sprite> playIcon, pauseIcon, seekingIcon, replayIcon;
    Ref<Picture> playImage;
    Ref<Button> play, close;
    Ref<SliderPro> slider;
    float delayControlsVisibility = 3;
    float fadeControlDuration = 0.3f;

    Ref<Sequence> controlsTween, closeScreenTween;
    bool seeking = false;
    bool scrubbing = false;  // the slider is held
    bool hasWatchedVideo = false;
    long skipFrame = -1;  // where the last seek has landed
};

}  // namespace Kelmo::Junior
