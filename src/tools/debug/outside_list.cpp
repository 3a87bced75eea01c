#include "tools/debug/outside_list.h"

#include "core/config/locale_configuration.h"
#include "engine/http/url.h"

namespace Kelmo::Debug {

Routine FetchList(ObjectGraph& graph, std::string path, TextMap query, std::optional<std::string>& body) {
    constexpr float mostSeconds = 10;
    const auto reply = std::make_shared<std::optional<HttpReply>>();  // outlives a routine that is stopped
    graph.Get<Http>()->Send(
        {.url = graph.Get<ILocaleConfiguration>()->URL_API() + path + "?" + ToQuery(query), .timeout = mostSeconds},
        [reply](HttpReply answer) { *reply = std::move(answer); });
    co_await Until([reply] { return reply->has_value(); });
    if ((*reply)->code == 200) body = (*reply)->body;
}

}  // namespace Kelmo::Debug
