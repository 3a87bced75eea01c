#include "backend/server/ranges.h"

#include "engine/objects/format.h"

#include <regex>

namespace Backend {

Reply WithinRange(Reply reply, const std::string& range) {
    static const std::regex oneRange(R"(bytes=(\d{0,18})-(\d{0,18}))");
    std::smatch match;
    if (reply.status != 200 || !std::regex_match(range, match, oneRange)) return reply;
    const bool hasFirst = match[1].length() > 0, hasLast = match[2].length() > 0;
    if (!hasFirst && !hasLast) return reply;

    const long size = std::ssize(reply.body);
    const long first = hasFirst ? std::stol(match[1]) : std::max(0L, size - std::stol(match[2]));
    const long last = hasFirst && hasLast ? std::min(std::stol(match[2]), size - 1) : size - 1;
    if (first > last) return {.status = 416, .contentRange = Engine::FormatText("bytes */{0}", size)};
    reply.status = 206;
    reply.contentRange = Engine::FormatText("bytes {0}-{1}/{2}", first, last, size);
    reply.body = reply.body.substr(first, last - first + 1);
    return reply;
}

}  // namespace Backend
