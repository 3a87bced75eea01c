// Adds what every call of the API has in common, and turns the answer into an object.
#pragma once

#include "core/config/configuration.h"
#include "net/metrics/request_metrics.h"
#include "net/request/json_request.h"
#include "net/request/network_manager.h"

namespace Kelmo {

class JsonRequestManager : public Object {
    DESCRIBED
public:
    JsonRequestManager(Ref<INetworkManager>, Ref<IMetricManager>, Ref<IConfiguration>);
    void Execute(const Ref<JsonRequest>&);

private:
    void Response(const Ref<JsonRequest>&, const DataResponse&);

    const Ref<INetworkManager> manager;
    RequestMetrics metrics;
    const Ref<IConfiguration> configuration;
    int requestId = 0;
};

}  // namespace Kelmo
