// Texts are UTF-8. Where a rule or a server speaks of the length of a text, it counts UTF-16 units: one for
// nearly every character, two for an emoji.
#pragma once

#include <string>
#include <string_view>

namespace Engine {

std::size_t Utf16Length(std::string_view text);
std::string_view FirstUtf16Units(std::string_view text, std::size_t count);  // never half a character

// Takes the first character off the text. A byte that is no part of UTF-8 reads as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
std::u32string CharactersOf(std::string_view text);
void Append(std::string& text, char32_t character);

bool IsSpace(char32_t);  // no-break spaces and line breaks too
bool IsLetter(char32_t);
bool IsDigit(char32_t);
bool HasLetterOrDigit(std::string_view text);
bool IsRightToLeft(char32_t);  // of an alphabet such as Hebrew or Arabic
std::string_view Trim(std::string_view text);

// Without what word processors leave and nobody sees: spaces around the text, double ones in it, and signs such as soft
// hyphens.
std::string Tidy(std::string_view text);

char32_t ToUpper(char32_t);
char32_t ToLower(char32_t);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
bool EqualIgnoringCase(std::string_view, std::string_view);

}  // namespace Engine
