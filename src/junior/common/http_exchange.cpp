#include "junior/common/http_exchange.h"
#include "core/platform/platform.h"

namespace Kelmo::Junior {

Routine Exchange(Stage& stage, HttpRequest request, HttpReply& reply) {
    constexpr float patience = 20;  // seconds; a child must not wait for ever on a line that has gone silent
    request.timeout = patience;
    const auto arrived = std::make_shared<std::optional<HttpReply>>();  // the routine may have ended by then
    stage.Shared<Platform>().http->Send(std::move(request), [arrived](HttpReply got) { *arrived = std::move(got); });
    co_await Until([&arrived] { return arrived->has_value(); });
    reply = std::move(**arrived);
}

std::string ErrorOf(const HttpReply& reply) {
    return reply.error.empty() ? FormatText("HTTP {0}", reply.code) : reply.error;
}

}  // namespace Kelmo::Junior
