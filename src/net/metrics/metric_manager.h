// The diary of the app: what happened, what failed and how long the server took, a line each in a file that is
// uploaded from time to time; and counters that such lines can quote.
#pragma once

#include "engine/objects/text_map.h"
#include "net/metrics/network_metric.h"

namespace Kelmo {

struct CountMetric {
    int Count = 0;
    void Increment() { ++Count; }
    void Reset() { Count = 0; }
    std::string ToString() const { return std::to_string(Count); }
};

// What goes up and down, such as the number of requests under way.
struct DeltaMetric : CountMetric {
    void Decrement() { --Count; }
};

using OnException = std::function<void(const std::string& time, const std::string& error)>;

class IMetricManager {
public:
    virtual ~IMetricManager() = default;

    virtual void LogEvent(const TextMap& data) = 0;
    virtual Ref<NetworkMetric> CreateNetworkMetric(std::string_view http_verb, std::string_view url, int tryCount) = 0;

    // The same name is the same metric; it throws when that is one of the other kind.
    virtual CountMetric& CreateCountMetric(const std::string& name) = 0;
    virtual DeltaMetric& CreateDeltaMetric(const std::string& name) = 0;

    // Hears of every error, at once also of those that came before.
    virtual void RegisterOnException(OnException) = 0;

    // The files lie in this folder. Flush writes to the current one and says whether it is long enough to be sent;
    // before that it has to be closed, and another one begun.
    virtual const std::string& MetricsDataPath() const = 0;
    virtual bool Flush() = 0;
    virtual void Cleanup() = 0;
    virtual void Init(const std::string& userId, bool collect) = 0;
    virtual void ApplicationPaused() = 0;
};

}  // namespace Kelmo
