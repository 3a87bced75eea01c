/*
 * Puts each character in small letters and then swaps accented letters for plain ones by a short
 * table.
 */
#include "backend/school/folding.h"
#include "engine/objects/unicode.h"

namespace Backend {

std::string Folded(char32_t character) {
    static constexpr std::pair<std::u32string_view, const char*> plain[] = {
        {U"àáâãäåą", "a"}, {U"çć", "c"}, {U"èéêëę", "e"}, {U"ìíîï", "i"}, {U"ł", "l"},  {U"ñń", "n"}, {U"òóôõöø", "o"},
        {U"ś", "s"},       {U"ß", "ss"}, {U"ùúûü", "u"},  {U"ýÿ", "y"},   {U"źż", "z"}, {U"’", "'"}};
    // Made small first, so the table needs no capitals: É becomes é, then e. As ß becomes ss,
    // positions in the folded text may differ from those in the original.
    const char32_t small = Engine::ToLower(character);
    for (const auto& [accented, letter] : plain)
        if (accented.find(small) != accented.npos) return letter;
    std::string same;
    Engine::Append(same, small);
    return same;
}

std::string Folded(std::string_view text) {
    std::string folded;
    while (!text.empty()) folded += Folded(Engine::TakeCharacter(text));
    return folded;
}

}  // namespace Backend
