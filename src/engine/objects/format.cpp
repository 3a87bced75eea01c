#include "engine/objects/format.h"
#include "engine/objects/describe.h"

namespace Engine {

TextOf::TextOf(const Object& object) : text(object.Class().name) {}

struct Gap {
    std::size_t value = 0;
    std::size_t places = 0;
    std::size_t length = 0;  // of "{0,5}" itself; 0 when the pattern begins with something else
};

static Gap GapAt(std::string_view pattern) {
    Gap gap;
    const char* const end = pattern.data() + pattern.size();
    auto [at, error] = std::from_chars(pattern.data() + 1, end, gap.value);
    if (error != std::errc()) return {};
    if (at != end && *at == ',') at = std::from_chars(at + 1, end, gap.places).ptr;
    if (at != end && *at == '}') gap.length = at + 1 - pattern.data();
    return gap;
}

void AppendFormatted(std::string& target, std::string_view pattern, std::span<const TextOf> values) {
    while (!pattern.empty()) {
        const std::size_t plain = std::min(pattern.find_first_of("{}"), pattern.size());
        target += pattern.substr(0, plain);
        pattern.remove_prefix(plain);
        if (pattern.empty()) return;

        const Gap gap = pattern[0] == '{' ? GapAt(pattern) : Gap();
        if (gap.length > 0 && gap.value < values.size()) {
            const std::string_view text = values[gap.value];
            if (text.size() < gap.places) target.append(gap.places - text.size(), ' ');
            target += text;
            pattern.remove_prefix(gap.length);
        } else {
            target += pattern[0];
            pattern.remove_prefix(pattern.starts_with("{{") || pattern.starts_with("}}") ? 2 : 1);
        }
    }
}

std::string GroupDigits(int number, std::string_view culture) {
    const char* const separator = culture.starts_with("en") ? "," : culture.starts_with("pl") ? "\u00a0" : ".";
    std::string text = std::to_string(number);
    const int first = number < 0 ? 1 : 0;  // the digit that nothing stands before
    for (int place = int(text.size()) - 3; place > first; place -= 3) text.insert(std::size_t(place), separator);
    return text;
}

}  // namespace Engine
