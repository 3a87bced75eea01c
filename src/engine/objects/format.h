// Texts with numbered gaps: FormatText("Step {0} of {1}", 2, 5) is "Step 2 of 5".
#pragma once

#include "engine/objects/enums.h"

#include <charconv>
#include <span>
#include <string>

namespace Engine {

class Object;
class Payload;

// The text of one value, for as long as the value lives. Of an object it is the name of its class.
class TextOf {
public:
    TextOf(std::string_view text) : text(text) {}
    TextOf(const std::string& text) : text(text) {}
    TextOf(const char* text) : text(text) {}
    TextOf(bool value) : text(value ? "True" : "False") {}
    TextOf(const Object&);
    TextOf(const Payload&);
    template <class E>
        requires std::is_enum_v<E>
    TextOf(E value) : text(NameOf(value)) {}
    template <class Number>
        requires std::is_arithmetic_v<Number>
    TextOf(Number value) : text(digits, std::to_chars(digits, digits + sizeof digits, value).ptr) {}
    template <class T>
        requires requires(const T& value) { value.ToString(); }
    TextOf(const T& value) : made(value.ToString()), text(made) {}
    TextOf(const TextOf&) = delete;

    operator std::string_view() const { return text; }

private:
    char digits[24];
    std::string made;
    std::string_view text;
};

// "{{" and "}}" stand for single braces; "{0,5}" takes at least five places. Whatever else has braces stays as it
// is, so that no text can fail.
void AppendFormatted(std::string& target, std::string_view pattern, std::span<const TextOf> values);

template <class... Values>
std::string FormatText(std::string_view pattern, const Values&... values) {
    std::string text;
    AppendFormatted(text, pattern, std::array<TextOf, sizeof...(values)>{TextOf(values)...});
    return text;
}

// 12345 as people of that culture read it: "12.345" for "nl-NL", "12,345" for "en-GB".
std::string GroupDigits(int number, std::string_view culture);

}  // namespace Engine
