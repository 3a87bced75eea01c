#pragma once

#include "core/engine.h"
#include "engine/objects/ref.h"
#include "engine/time/moment.h"

#include <optional>

namespace Kelmo {

// Times one attempt at a request. The first response makes its line of the log.
class NetworkMetric : public RefTarget {
public:
    using Log = std::function<void(std::string line)>;
    NetworkMetric(std::string_view http_verb, std::string_view url, int tryCount, int requestId, Log);

    void SetServerTiming(const std::string& text) { server_timing = text; }
    void Response(int httpStatus, std::size_t bytesCount, std::optional<int> serverMilliseconds = {},
                  std::optional<int> nativeMilliseconds = {});
    void FreezeResponseTime();  // the app is paused, and the time until it goes on says nothing

    const int requestId;

private:
    const std::string call;
    const int tryCount;
    const Moment startDt = Now();
    std::optional<Moment> endDt;
    std::string server_timing;
    Log log;
};

}  // namespace Kelmo
