// Plays a film at once, and tells its owner when that is over.
#pragma once

#include "questions/video/video_manager.h"

namespace Kelmo {

class VideoPlayerManager : public VideoManager {
    DESCRIBED
public:
    void PrepareVideo(const std::string& url);
    void SkipToEnd() override;

    std::function<void()> endReached;

private:
    void OnResized() override;
    void OnUpdate(float) override;
    void OnPrepared() override { Play(); }
    void OnEnded() override;

    bool startFullScreen = true;
    bool waitsForDialog = false;
};

}  // namespace Kelmo
