#include "net/metrics/request_metrics.h"

namespace Kelmo {

RequestMetrics::RequestMetrics(const std::string& channel, IMetricManager& manager)
    : requested(manager.CreateCountMetric("count://network-requests/" + channel + "/requested")),
      completed(manager.CreateCountMetric("count://network-requests/" + channel + "/completed")),
      http200(manager.CreateCountMetric("count://network-requests/" + channel + "/200")),
      success(manager.CreateCountMetric("count://network-requests/" + channel + "/success")),
      http404(manager.CreateCountMetric("count://network-requests/" + channel + "/404")),
      http400(manager.CreateCountMetric("count://network-requests/" + channel + "/400")),
      http500(manager.CreateCountMetric("count://network-requests/" + channel + "/500")),
      http5xx(manager.CreateCountMetric("count://network-requests/" + channel + "/5xx")),
      http0(manager.CreateCountMetric("count://network-requests/" + channel + "/0")),
      inProgress(manager.CreateDeltaMetric("delta://network-requests/" + channel + "/in-progress")),
      inProgressSuccess(manager.CreateDeltaMetric("delta://network-requests/" + channel + "/in-progress-success")) {}

void RequestMetrics::Request() {
    requested.Increment();
    inProgress.Increment();
    inProgressSuccess.Increment();
}

void RequestMetrics::Response(int code) {
    completed.Increment();
    inProgress.Decrement();
    if (code == 0) http0.Increment();
    if (code == 200) http200.Increment();
    if (code == 400) http400.Increment();
    if (code == 404) http404.Increment();
    if (code == 500) http500.Increment();
    if (code > 500) http5xx.Increment();
}

void RequestMetrics::Success() {
    success.Increment();
    inProgressSuccess.Decrement();
}

}  // namespace Kelmo
