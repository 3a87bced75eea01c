// Counters of one kind of requests: "json", "sprite" or "audio".
#pragma once

#include "net/metrics/metric_manager.h"

namespace Kelmo {

struct RequestMetrics {
    RequestMetrics(const std::string& channel, IMetricManager&);

    void Request();
    void Response(int code);
    void Success();

    CountMetric& requested;
    CountMetric& completed;
    CountMetric& http200;
    CountMetric& success;
    CountMetric& http404;
    CountMetric& http400;
    CountMetric& http500;
    CountMetric& http5xx;
    CountMetric& http0;
    DeltaMetric& inProgress;
    DeltaMetric& inProgressSuccess;  // until the receiver has dealt with the reply
};

}  // namespace Kelmo
