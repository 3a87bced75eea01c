// What the players of films have in common: loading, playing, seeking, and keeping the device awake meanwhile.
#pragma once

#include "core/frame_rate_adjuster.h"
#include "engine/canvas/fitters.h"
#include "engine/video/video_player.h"
#include "questions/video/video_controls.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo {

class VideoManager : public BehaviourV2 {
    DESCRIBED
public:
    void PlayPause();
    void StopVideo();
    virtual void SkipToEnd() = 0;  // also when there is nothing to be seen

protected:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;

    virtual void OnPrepared() = 0;
    virtual void OnEnded() = 0;
    virtual void OnTapped() { controls->Toggle(); }
    virtual void OnPlayPressed() {}
    virtual void OnScrubbingBegun() {}

    void GoOn();  // to be called when another screen has covered the film
    void Load(const std::string& address);
    void Play();
    void PlayAfter(float seconds);
    void Pause();
    void OfferRetry();

    // Lays a rectangle over its parent; on its side where that is upright, so that a film is as large as it can be.
    static void StretchImageFullScreen(Node& rectangle);

    Ref<VideoPlayer> player;
    Ref<VideoControls> controls;

private:
    void OnLoaded(bool canBePlayed);
    void GiveUp();
    void HideImage();
    void BeginScrubbing();
    void EndScrubbing();
    void Seek(float share);
    void OnSeeked();
    void SetSeeking(bool);
    void UpdatePlayImage();
    void SetWatching(bool);

    Ref<IFrameRateAdjuster> frameRateAdjuster;  // null in a scene that has none
    Ref<Picture> image;
    Ref<AspectFitter> fitter;
    Ref<SliderPro> slider;
    Ref<Node> playButton;

    std::string url;
    int tries = 0;  // in vain, one after the other
    bool isLoading = false, seeking = false, scrubbing = false;
    bool isMeantToPlay = false;
    long skipFrame = -1;  // where the last seek has led
    Ref<Sequence> fadeIn, delayedPlay;
};

}  // namespace Kelmo
