#include "questions/video/video_player_manager.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "navigation/covered.h"

namespace Kelmo {

DESCRIBE(VideoPlayerManager,
    extends<VideoManager>(),
    property<&T::startFullScreen>(),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

void VideoPlayerManager::PrepareVideo(const std::string& address) { Load(address); }

void VideoPlayerManager::SkipToEnd() {
    StopVideo();
    OnEnded();
}

void VideoPlayerManager::OnResized() {
    if (startFullScreen) StretchImageFullScreen(*node);
}

// Who is asked whether to stop misses nothing.
void VideoPlayerManager::OnUpdate(float seconds) {
    VideoManager::OnUpdate(seconds);
    const bool isCovered = IsCovered(*node);
    if (isCovered && player->IsPlaying()) {
        waitsForDialog = true;
        Pause();
    } else if (!isCovered && std::exchange(waitsForDialog, false))
        Play();
}

void VideoPlayerManager::OnEnded() {
    if (endReached) endReached();
}

}  // namespace Kelmo
