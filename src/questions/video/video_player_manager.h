// The film of a question. A tap stops it, and another one lets it go on.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/scene/pointer.h"
#include "engine/video/video_player.h"

namespace Kelmo {

class VideoPlayerManager : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void PrepareVideo(const std::string& url, bool autoPlay);
    std::function<void()> endReached;  // also when there is nothing to be seen

    void PlayVideo();
    void PauseVideo();
    void StopVideo();

private:
    void AfterAwake() override;
    void OnDisabled() override { StopVideo(); }
    void OnClick(Pointer&) override { player->IsPlaying() ? PauseVideo() : PlayVideo(); }
    void Open();
    void OnLoaded(bool canBePlayed);
    void ShowButton(bool on) { playButton->SetActive(on); }
    void EndVideo();

    Ref<VideoPlayer> player;
    Ref<Node> playButton;
    std::string url;
    int tries = 0;
    bool playsAtOnce = false;
};

}  // namespace Kelmo
