#pragma once

#include "engine/device/device.h"
#include "engine/objects/console.h"
#include "engine/objects/describe.h"
#include "net/metrics/metric_manager.h"

#include <deque>
#include <fstream>
#include <map>
#include <variant>

namespace Kelmo {

class IMetricManager_Impl : public Object, public IMetricManager {
    DESCRIBED
public:
    IMetricManager_Impl(std::string deviceId, const Device&);

    void LogEvent(const TextMap& data) override;
    Ref<NetworkMetric> CreateNetworkMetric(std::string_view http_verb, std::string_view url, int tryCount) override;
    CountMetric& CreateCountMetric(const std::string& name) override;
    DeltaMetric& CreateDeltaMetric(const std::string& name) override;
    void RegisterOnException(OnException) override;
    const std::string& MetricsDataPath() const override { return folder; }
    bool Flush() override;
    void Cleanup() override;
    void Init(const std::string& userId, bool collect) override;
    void ApplicationPaused() override;

private:
    struct ExceptionLite {
        std::string time;
        std::string error;
    };

    template <class Kind>
    Kind& Metric(const std::string& name);
    void HandleException(const ConsoleLine&);
    void Log(const std::string& line);

    const std::string deviceId;
    const std::string folder;
    std::map<std::string, std::variant<CountMetric, DeltaMetric>> metrics;
    std::vector<Weak<NetworkMetric>> pending;
    std::deque<std::string> metricLog;  // lines that are not in the file yet
    std::ofstream metricStream;
    std::string uniqueId;  // in the file's name: that of the user, or of the device while nobody is known
    int requestId = 0;
    int writtenCount = 0;
    bool collect = true;
    OnException exceptionCallback;
    std::vector<ExceptionLite> exceptionQueue;
};

}  // namespace Kelmo
