// For developers who follow single requests through caches and logs.
#pragma once

#include "core/engine.h"
#include "engine/objects/format.h"
#include "engine/objects/json.h"
#include "engine/objects/random.h"

namespace Kelmo {

namespace DebugInformation {
// The address with one more parameter, whose value is new each time, so that no cache knows it.
inline std::string addDebugInformation(const std::string& url, std::string_view marker) {
    const bool hasQuery = url.find('?', 1) != url.npos;
    return FormatText("{0}{1}{2}={3}", url, hasQuery ? "&" : "?", marker, Random::Below(5000));
}
}  // namespace DebugInformation

class INetworkHistoryToolLogger {
public:
    virtual ~INetworkHistoryToolLogger() = default;

    virtual void SendJson(const std::string& url, const Json&) = 0;
};

// Where a tool can listen to replies. The app itself brings none.
struct NetworkHistoryToolLogger {
    static inline INetworkHistoryToolLogger* Instance = nullptr;

    static void LogJson(const std::string& url, const std::string& json) {
        if (Instance) Instance->SendJson(url, Json::parse(json, nullptr, false));
    }
};

struct CacheMetrics {
    std::string ToString() const { return FormatText("CacheAssets:{0}, {1}", cacheAssets, message); }

    int cacheAssets = 0;
    std::string message;
};

}  // namespace Kelmo
