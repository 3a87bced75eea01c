#include "home/search/search_texts.h"
#include "engine/objects/unicode.h"

namespace Kelmo::SearchTexts {

static std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    for (std::size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
        text.replace(at, from.size(), to);
    return text;
}

std::string Cleaned(std::string_view typed) {
    constexpr std::u32string_view signs = U"./,\\@!?#ˆ&*()[]{};";
    std::string kept;
    for (const char32_t character : Engine::CharactersOf(typed))
        if (signs.find(character) == signs.npos) Engine::Append(kept, character);
    return std::string(Engine::Trim(kept));
}

bool IsTooLong(std::string_view query) {
    constexpr std::size_t mostWords = 4, mostCharacters = 98;
    const auto words = static_cast<std::size_t>(std::ranges::count(query, ' ')) + 1;
    return words > mostWords || Engine::Utf16Length(query) > mostCharacters;
}

std::string Highlighted(std::string text, const std::string& color) {
    return Replaced(Replaced(std::move(text), "<em>", "<mark=#" + color + ">"), "</em>", "</mark>");
}

std::string WithoutMarks(std::string text) { return Replaced(Replaced(std::move(text), "<em>", ""), "</em>", ""); }

std::string WithoutReferences(std::string description) {
    if (description.find("<ref") != description.npos) {
        std::string kept;
        for (std::string_view rest = description; !rest.empty();) {
            std::string_view word = rest.substr(0, rest.find(' '));
            rest.remove_prefix(std::min(word.size() + 1, rest.size()));
            if (word.starts_with("<ref") || word.starts_with("to=")) continue;
            if (const std::size_t value = word.rfind("=\""); word.starts_with("data-") && value != word.npos)
                word.remove_prefix(value + 2);
            kept.append(word).push_back(' ');
        }
        description = std::move(kept);
    }
    return Replaced(Replaced(std::move(description), "</i>", "</i"), "</i", "</i>");  // servers may cut the tag short
}

}  // namespace Kelmo::SearchTexts
