#include "net/metrics/metric_manager_impl.h"
#include "engine/objects/json.h"

#include <filesystem>

namespace Kelmo {

DESCRIBE(IMetricManager_Impl)

static constexpr int linesToSend = 75;

static std::string TimeText(Moment moment) { return FormatLocal(moment, "%Y-%m-%d %H:%M:%S,%f"); }

IMetricManager_Impl::IMetricManager_Impl(std::string id, const Device& device)
    : deviceId(std::move(id)), folder(device.facts.dataFolder / "Metrics") {
    std::error_code ignored;  // without a folder the lines wait in memory
    std::filesystem::create_directories(folder, ignored);
    Console::written.Add(*this, [this](const ConsoleLine& line) { HandleException(line); });
    LogEvent({{"event_name", "app-bootstrap"},
              {"device_model", device.facts.model},
              {"os", device.facts.system},
              {"memory", std::to_string(device.facts.megabytes)},
              {"build_id", device.facts.buildId},
              {"device_id", deviceId}});
}

void IMetricManager_Impl::Init(const std::string& userId, bool collectLines) {
    Cleanup();
    collect = collectLines;
    if (!collect) return;
    uniqueId = userId;
    std::string name = "network_metric-" + uniqueId + FormatUtc(Now(), "-%Y%m%d%H%M%S.log");
    std::ranges::replace(name, '/', '_');
    metricStream.clear();
    metricStream.rdbuf()->pubsetbuf(nullptr, 0);  // a line that does not fit on the disk must not linger in a buffer
    metricStream.open(folder + "/" + name);
}

void IMetricManager_Impl::Cleanup() {
    metricStream.close();
    writtenCount = 0;
}

bool IMetricManager_Impl::Flush() {
    metricStream.clear();
    while (metricStream.is_open() && !metricLog.empty() && metricStream << metricLog.front()) {
        metricLog.pop_front();
        ++writtenCount;
    }
    return writtenCount > linesToSend;
}

void IMetricManager_Impl::ApplicationPaused() {
    for (const Weak<NetworkMetric>& metric : pending)
        if (metric.Get()) metric.Get()->FreezeResponseTime();
    if (uniqueId.empty() && collect) Init(deviceId, true);
    Flush();
}

void IMetricManager_Impl::Log(const std::string& line) {
    if (collect) metricLog.push_back(line + "\n");
}

void IMetricManager_Impl::LogEvent(const TextMap& data) {
    TextMap timed = data;
    timed["t"] = TimeText(Now());
    Log(ToText(timed));
}

void IMetricManager_Impl::RegisterOnException(OnException onException) {
    exceptionCallback = std::move(onException);
    for (const auto& [time, error] : std::exchange(exceptionQueue, {})) exceptionCallback(time, error);
}

void IMetricManager_Impl::HandleException(const ConsoleLine& line) {
    if (line.kind != ConsoleKind::Error && line.kind != ConsoleKind::Exception) return;
    const std::string time = TimeText(Now());
    std::string error = std::string(line.text) + "\n" + std::string(line.origin);
    if (exceptionCallback)
        exceptionCallback(time, error);
    else
        exceptionQueue.push_back({time, error});
    for (std::size_t at; (at = error.find('\n')) != error.npos;) error.replace(at, 1, "\\n");
    Log(ToText(TextMap{{"t", time}, {"m", error}}));
}

template <class Kind>
Kind& IMetricManager_Impl::Metric(const std::string& name) {
    auto& metric = metrics.try_emplace(name, Kind()).first->second;
    if (!std::holds_alternative<Kind>(metric))
        throw std::invalid_argument("type associated with the name is different");
    return std::get<Kind>(metric);
}

CountMetric& IMetricManager_Impl::CreateCountMetric(const std::string& name) { return Metric<CountMetric>(name); }
DeltaMetric& IMetricManager_Impl::CreateDeltaMetric(const std::string& name) { return Metric<DeltaMetric>(name); }

Ref<NetworkMetric> IMetricManager_Impl::CreateNetworkMetric(std::string_view http_verb, std::string_view url,
                                                            int tryCount) {
    std::erase_if(pending, [](const Weak<NetworkMetric>& metric) { return !metric.Get(); });
    auto log = Guarded(*this, [this](const std::string& line) { Log(line); });
    const auto metric = Make<NetworkMetric>(http_verb, url, tryCount, ++requestId, std::move(log));
    pending.push_back(metric);
    return metric;
}

}  // namespace Kelmo
