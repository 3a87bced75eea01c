#include "questions/video/video_player_manager.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(VideoPlayerManager, extends<VideoManager>(), property<&T::startFullScreen>())

void VideoPlayerManager::PrepareVideo(const std::string& address) { Load(address); }

void VideoPlayerManager::SkipToEnd() {
    StopVideo();
    OnEnded();
}

void VideoPlayerManager::OnResized() {
    if (startFullScreen) StretchImageFullScreen(*node);
}

void VideoPlayerManager::OnEnded() {
    if (endReached) endReached();
}

}  // namespace Kelmo
