// Fetches pictures over the queue for assets and decodes them beside the frames.
#pragma once

#include "engine/drawing/sprites.h"
#include "net/metrics/request_metrics.h"
#include "net/request/network_manager.h"

namespace Kelmo {

class SpriteRequestManager : public Object {
    DESCRIBED
public:
    using OnComplete = std::function<void(const std::string& url, int code, const Ref<Sprite>&)>;

    SpriteRequestManager(Ref<INetworkManager>, IMetricManager&, Sprites&);
    void GET(const std::string& url, OnComplete);
    void Flush();  // nobody hears of what is being downloaded; what waits for its turn comes as ever

private:
    struct InProgress {
        Ref<DataRequest> request;
        OnComplete onComplete;
    };

    void Response(DataRequest&, DataResponse&);
    void Finish(const std::string& url, int code, const Ref<Sprite>&, const OnComplete&);

    const Ref<INetworkManager> manager;
    RequestMetrics metrics;
    Sprites& sprites;
    std::vector<InProgress> inProgressRequests;
};

}  // namespace Kelmo
