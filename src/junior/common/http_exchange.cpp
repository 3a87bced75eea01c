#include "junior/common/http_exchange.h"
#include "core/platform/platform.h"

namespace Kelmo::Junior {

Routine Exchange(Stage& stage, HttpRequest request, HttpReply& reply) {
    const auto arrived = std::make_shared<std::optional<HttpReply>>();  // the routine may have ended by then
    stage.Shared<Platform>().http->Send(std::move(request), [arrived](HttpReply got) { *arrived = std::move(got); });
    co_await Until([&arrived] { return arrived->has_value(); });
    reply = std::move(**arrived);
}

std::string ErrorOf(const HttpReply& reply) {
    return reply.error.empty() ? FormatText("HTTP {0}", reply.code) : reply.error;
}

}  // namespace Kelmo::Junior
