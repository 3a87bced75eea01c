#include "backend/server/message.h"

#include <atomic>

namespace Backend {

Reply Give(Json node) {
    Reply reply;
    reply.node.emplace(std::move(node));
    return reply;
}

Reply Refuse(int status, const std::string& type, const std::string& message) {
    const Json error = {{"type", type}, {"message", message}, {"action", ""}, {"action_cta", ""}};
    return {.status = status, .body = Engine::ToText({{"error", error}})};
}

Json Link(const std::string& href, const std::string& type) { return {{"href", href}, {"href_type", type}}; }

Json Action(const std::string& href) { return {{"href", href}, {"params", Json::object()}}; }

Json Envelope(Json message) {
    static std::atomic<int> number = 0;
    return {{"msg", std::move(message)}, {"ack", ++number}};
}

}  // namespace Backend
