#include "backend/server/faults.h"

#include <algorithm>

namespace Backend {

std::optional<std::vector<std::string>> Match(std::string_view pattern, std::string_view path) {
    std::vector<std::string> names;
    while (!pattern.empty() && !path.empty()) {
        const std::string_view wanted = pattern.substr(0, pattern.find('/', 1));
        const std::string_view found = path.substr(0, path.find('/', 1));
        if (wanted == "/*" && found.size() > 1)
            names.emplace_back(found.substr(1));
        else if (wanted != found)
            return std::nullopt;
        pattern.remove_prefix(wanted.size());
        path.remove_prefix(found.size());
    }
    if (!pattern.empty() || !path.empty()) return std::nullopt;
    return names;
}

Fault ReadFault(const TextMap& form) {
    constexpr std::string_view kinds[] = {"none", "refuse", "lose", "cut", "answer"};
    const auto text = [&](const char* name, const char* otherwise) {
        const std::string* found = form.Find(name);
        return found ? *found : otherwise;
    };
    const auto kind = std::ranges::find(kinds, text("kind", "none"));
    return {.path = text("path", ""),
            .count = std::max(std::atoi(text("count", "1").c_str()), 1),
            .delay = std::chrono::milliseconds(std::atoi(text("delay", "0").c_str())),
            .kind = kind == std::end(kinds) ? Fault::Kind::None : Fault::Kind(kind - kinds),
            .status = std::clamp(std::atoi(text("status", "500").c_str()), 200, 599),
            .body = text("body", "")};
}

Reply Faults::Spoil(std::string_view path, const std::function<Reply()>& answer) {
    const auto found = std::ranges::find_if(
        faults, [&](const Fault& fault) { return fault.path.empty() || Match(fault.path, path).has_value(); });
    if (found == faults.end()) return answer();
    const Fault fault = *found;
    if (--found->count == 0) faults.erase(found);

    Reply reply;
    if (fault.kind == Fault::Kind::Answer)
        reply = {.status = fault.status, .body = fault.body};
    else if (fault.kind != Fault::Kind::Refuse)
        reply = answer();
    if (fault.kind == Fault::Kind::Refuse || fault.kind == Fault::Kind::Lose) reply.ending = Reply::Ending::Lost;
    if (fault.kind == Fault::Kind::Cut) reply.ending = Reply::Ending::Cut;
    reply.delay = fault.delay;
    return reply;
}

}  // namespace Backend
