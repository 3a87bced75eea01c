#include "backend/visit.h"

#include <algorithm>

namespace Backend {

const School& Visit::SchoolOf(const Account& child) const {
    return *std::ranges::find(schools, child.language, &School::language);
}

std::string Visit::Name() const {
    std::string whole;
    for (const std::string& name : names) whole += (whole.empty() ? "" : "/") + name;
    return whole;
}

std::string Visit::Picture(const std::string& name) const { return request.address + "/art/" + name + ".svg"; }

std::string Visit::Speech(std::string text, const std::string& voice) const {
    const std::string& speaker = voice.empty() ? school->voice : voice;
    if (speaker == school->voice)
        for (const auto& [sign, word] : school->spoken.items())
            for (std::size_t at; (at = text.find(sign)) != text.npos;)
                text.replace(at, sign.size(), word.get_ref<const std::string&>());
    return request.address + "/speech/" + speaker + "/" + store.NameOf({speaker, text}) + ".ogg";
}

// Texts from outside may hold anything; what is no UTF-8 gets a question mark.
static std::string Write(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

Reply Give(const Json& json) { return {.body = Write(json)}; }

Reply Refuse(int status, const std::string& type, const std::string& message) {
    const Json error = {{"type", type}, {"message", message}, {"action", ""}, {"action_cta", ""}};
    return {.status = status, .body = Write({{"error", error}})};
}

}  // namespace Backend
