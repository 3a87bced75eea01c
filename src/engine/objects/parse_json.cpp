#include "engine/objects/parse_json.h"

namespace Engine {

bool IsJsonTooDeep(std::string_view text) {
    int depth = 0;
    bool isInString = false;
    for (const char *at = text.data(), *end = at + text.size(); at < end; ++at) {
        if (*at == '"') {
            isInString = !isInString;
        } else if (isInString) {
            if (*at == '\\' && at + 1 < end) ++at;
        } else if (*at == '[' || *at == '{') {
            if (++depth > deepestJson) return true;
        } else if (*at == ']' || *at == '}') {
            --depth;
        }
    }
    return false;
}

Json ParseJson(std::string_view text) {
    return IsJsonTooDeep(text) ? Json(Json::value_t::discarded) : Json::parse(text, nullptr, false);
}

}  // namespace Engine
