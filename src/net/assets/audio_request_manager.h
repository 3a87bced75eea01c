// Fetches sounds over the queue for assets.
#pragma once

#include "engine/sound/audio_clip.h"
#include "net/metrics/request_metrics.h"
#include "net/request/network_manager.h"

namespace Kelmo {

class AudioRequestManager : public Object {
    DESCRIBED
public:
    using OnComplete = std::function<void(const std::string& url, int code, const Ref<AudioClip>&)>;

    AudioRequestManager(Ref<INetworkManager>, Ref<IMetricManager>);
    void GET(const std::string& url, OnComplete);

private:
    const Ref<INetworkManager> manager;
    RequestMetrics metrics;
};

}  // namespace Kelmo
