#include "backend/school/wording.h"

namespace Backend {

std::string FillGaps(std::string_view text, const Engine::TextMap& values) {
    std::string filled;
    while (true) {
        const std::size_t open = text.find('{'), close = text.find('}', open);
        if (close == text.npos) return filled += text;
        const std::string* value = values.Find(std::string(text.substr(open + 1, close - open - 1)));
        filled += text.substr(0, value ? open : close + 1);
        if (value) filled += *value;
        text.remove_prefix(close + 1);
    }
}

std::string EscapeHtml(std::string_view text) {
    constexpr std::string_view special = "&<>\"'";
    std::string escaped;
    for (const char letter : text)
        escaped += special.find(letter) == special.npos ? std::string(1, letter) : "&#" + std::to_string(letter) + ";";
    return escaped;
}

}  // namespace Backend
