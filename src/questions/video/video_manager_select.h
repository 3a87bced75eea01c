// The small film of a question to choose from. It can fill the screen, gives way to every voice, and asks to go on
// once it has ended and is left alone.
#pragma once

#include "questions/video/video_manager.h"
#include "questions/video/video_manager_select_small_ui.h"
#include "ui/images/image_reference.h"

namespace Kelmo {

class VideoManagerSelect : public VideoManager {
    DESCRIBED
public:
    void PrepareVideo(const std::string& url, bool autoPlay);
    void SkipToEnd() override;
    void ToggleFullScreen() { isFullScreen ? RevertFromFullScreen() : EnterFullScreen(); }
    void SetSmallSizeAsDefault();
    void CancelGoToNextVideo();
    void ShowUI();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;

    void OnPrepared() override;
    void OnEnded() override;
    void OnTapped() override { ShowUI(); }
    void OnPlayPressed() override;
    void OnScrubbingBegun() override { CancelGoToNextVideo(); }

    void PlayVideo();
    void PauseVideo();
    void OnStopVideo();
    void RestartCountdown();

    void EnterFullScreen();
    void RevertFromFullScreen();
    void ApplySize();

    Ref<VideoManagerSelectSmallUI> smallUI;
    Ref<Node> videoRect, fullScreenButton;
    Ref<ImageReference> fullScreenIcon;
    std::vector<Ref<Node>> rounded;  // unless it fills the screen
    bool isTablet = false;
    bool defaultSmallSize = false;

    bool isFullScreen = false;
    bool playsWhenPrepared = false;
    bool videoFinished = false;
    Ref<Sequence> nextQuestionTimer;
};

}  // namespace Kelmo
