#include "net/metrics/network_metric.h"
#include "engine/objects/json.h"

namespace Kelmo {

static std::string_view PathAndQuery(std::string_view url) {
    if (const auto scheme = url.find("://"); scheme != url.npos) url.remove_prefix(scheme + 3);
    const auto path = url.find('/');
    return path == url.npos ? "/" : url.substr(path, url.find('#') - path);
}

NetworkMetric::NetworkMetric(std::string_view http_verb, std::string_view url, int tryCount, int requestId, Log log)
    : requestId(requestId), call(std::string(http_verb).append(" ").append(PathAndQuery(url))), tryCount(tryCount),
      log(std::move(log)) {}

void NetworkMetric::FreezeResponseTime() {
    if (!endDt) endDt = Now();
}

void NetworkMetric::Response(int httpStatus, std::size_t bytesCount, std::optional<int> serverMilliseconds,
                             std::optional<int> nativeMilliseconds) {
    if (!log) return;
    FreezeResponseTime();
    const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(*endDt - startDt).count();
    Json line = {{"t", FormatLocal(*endDt, "%Y-%m-%d %H:%M:%S,%f")}, {"u", call}, {"try", tryCount}, {"id", requestId},
                 {"h", httpStatus}, {"rt", std::max(milliseconds, -1L)}, {"s", bytesCount}};
    if (nativeMilliseconds) line["nc_rt"] = *nativeMilliseconds;
    if (serverMilliseconds) line["ns_rt"] = *serverMilliseconds;
    line["st"] = server_timing;

    std::string text;  // with blanks between its parts, as those who read these logs expect it
    for (const auto& [name, value] : line.items())
        text += (text.empty() ? "{\"" : ", \"") + name + "\": " + ToText(value);
    std::exchange(log, nullptr)(text + "}");
}

}  // namespace Kelmo
