#include "junior/video/video_player_controller.h"
#include "junior/client/event_logger_controller.h"

namespace Kelmo::Junior {

void VideoPlayerController::Play(const std::string& url) {
    OnPlayRequested(url);
    videoIsPlaying = true;
    Use<EventLoggerController>().LogContentPlayback(url);
}

void VideoPlayerController::NotifyVideoClosed(bool completed) {
    videoIsPlaying = false;  // first, as the world may answer at once
    OnVideoClosed(completed);
}

}  // namespace Kelmo::Junior
