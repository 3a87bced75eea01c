// Whatever wants a film shown asks here, and the scene's VideoPlayerManager plays it.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class VideoPlayerController : public Service {
public:
    using Service::Service;

    void Play(const std::string& url);
    void NotifyVideoClosed(bool completed);
    void ResetVideoController() { videoIsPlaying = false; }
    bool VideoIsPlaying() const { return videoIsPlaying; }

    Event<const std::string&> OnPlayRequested;
    Event<bool> OnVideoClosed;  // whether it has played to its end

private:
    bool videoIsPlaying = false;
};

}  // namespace Kelmo::Junior
