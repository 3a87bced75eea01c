#include "engine/objects/collation.h"

#include "engine/objects/unicode.h"

namespace Engine {

static std::u32string PlainLetters(std::string_view lowerCase) {
    constexpr std::u32string_view accented = U"àáâãäåąçćčèéêëęěìíîïłñńòóôõöøřśšßùúûüýÿźżž";
    constexpr std::u32string_view plain = U"aaaaaaaccceeeeeeiiiilnnoooooorsssuuuuyyzzz";
    static_assert(accented.size() == plain.size());
    std::u32string letters = CharactersOf(lowerCase);
    for (char32_t& letter : letters)
        if (const std::size_t at = accented.find(letter); at != accented.npos) letter = plain[at];
    return letters;
}

std::strong_ordering Collate(std::string_view first, std::string_view second) {
    const std::string a = ToLower(first), b = ToLower(second);
    if (const auto order = PlainLetters(a) <=> PlainLetters(b); order != 0) return order;
    return a != b ? a <=> b : second <=> first;
}

}  // namespace Engine
