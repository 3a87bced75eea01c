#include "engine/objects/unicode.h"

#include <algorithm>
#include <bit>
#include <cwctype>
#include <locale.h>

namespace Engine {

// ---- walking ----

// With its size in bytes.
static std::pair<char32_t, std::size_t> FirstCharacter(std::string_view text) {
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};  // by size; less is written in fewer bytes
    constexpr std::pair<char32_t, std::size_t> broken{0xFFFD, 1};
    const auto lead = static_cast<unsigned char>(text[0]);
    if (lead < 0x80) return {lead, 1};

    const std::size_t size = std::countl_one(lead);
    if (size < 2 || size > 4 || size > text.size()) return broken;
    char32_t character = lead & (0x7F >> size);
    for (const char byte : text.substr(1, size - 1)) {
        if ((byte & 0xC0) != 0x80) return broken;
        character = character << 6 | (byte & 0x3F);
    }
    const bool isHalf = character >= 0xD800 && character < 0xE000;
    if (character < smallest[size] || isHalf || character > 0x10FFFF) return broken;
    return {character, size};
}

char32_t TakeCharacter(std::string_view& text) {
    const auto [character, size] = FirstCharacter(text);
    text.remove_prefix(size);
    return character;
}

std::u32string CharactersOf(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeCharacter(text);
    return characters;
}

void Append(std::string& text, char32_t character) {
    const auto part = [&](int shift) { return static_cast<char>(0x80 | (character >> shift & 0x3F)); };
    if (character < 0x80)
        text += static_cast<char>(character);
    else if (character < 0x800)
        text += {static_cast<char>(0xC0 | character >> 6), part(0)};
    else if (character < 0x10000)
        text += {static_cast<char>(0xE0 | character >> 12), part(6), part(0)};
    else
        text += {static_cast<char>(0xF0 | character >> 18), part(12), part(6), part(0)};
}

std::size_t Utf16Length(std::string_view text) {
    std::size_t length = 0;
    while (!text.empty()) length += TakeCharacter(text) < 0x10000 ? 1 : 2;
    return length;
}

std::string_view FirstUtf16Units(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    while (!rest.empty()) {
        const std::string_view before = rest;
        const std::size_t units = TakeCharacter(rest) < 0x10000 ? 1 : 2;
        if (units > count) return text.substr(0, text.size() - before.size());
        count -= units;
    }
    return text;
}

// ---- kinds and cases ----

// The C library's own tables for every alphabet, whatever the language of the machine.
static locale_t AllAlphabets() {
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
}

bool IsSpace(char32_t c) {
    return c == ' ' || (c >= '\t' && c <= '\r') || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
}

bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }

bool IsRightToLeft(char32_t c) {
    return (c >= 0x590 && c < 0x900) || (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFEFF);
}

bool IsLetter(char32_t c) { return iswalpha_l(c, AllAlphabets()); }

bool HasLetterOrDigit(std::string_view text) {
    return std::ranges::any_of(CharactersOf(text), [](char32_t c) { return IsLetter(c) || IsDigit(c); });
}
char32_t ToUpper(char32_t c) { return towupper_l(c, AllAlphabets()); }
char32_t ToLower(char32_t c) { return towlower_l(c, AllAlphabets()); }

template <char32_t (*change)(char32_t)>
static std::string Changed(std::string_view text) {
    std::string changed;
    while (!text.empty()) Append(changed, change(TakeCharacter(text)));
    return changed;
}

std::string ToUpper(std::string_view text) { return Changed<ToUpper>(text); }
std::string ToLower(std::string_view text) { return Changed<ToLower>(text); }
bool EqualIgnoringCase(std::string_view a, std::string_view b) { return ToLower(a) == ToLower(b); }

std::string_view Trim(std::string_view text) {
    std::size_t start = text.size(), end = 0;
    for (std::string_view rest = text; !rest.empty();) {
        const std::size_t at = text.size() - rest.size();
        if (IsSpace(TakeCharacter(rest))) continue;
        start = std::min(start, at);
        end = text.size() - rest.size();
    }
    return start < end ? text.substr(start, end - start) : std::string_view();
}

static bool IsInvisible(char32_t c) {
    return c == 0xAD || (c >= 0x200B && c <= 0x200F) || c == 0x2060 || c == 0xFEFF;
}

std::string Tidy(std::string_view text) {
    std::string tidy;
    bool followsSpace = true;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (IsInvisible(character) || (followsSpace && IsSpace(character))) continue;
        followsSpace = IsSpace(character);
        Append(tidy, character);
    }
    return std::string(Trim(tidy));
}

}  // namespace Engine
