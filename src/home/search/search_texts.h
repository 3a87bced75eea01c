// The texts of a search, on their way to the server and back.
#pragma once

#include <string>
#include <string_view>

namespace Kelmo::SearchTexts {

std::string Cleaned(std::string_view typed);  // without signs, and without spaces at its ends
bool IsTooLong(std::string_view query);

std::string Highlighted(std::string text, const std::string& color);  // "RRGGBBAA"
std::string WithoutMarks(std::string text);
std::string WithoutReferences(std::string description);

}  // namespace Kelmo::SearchTexts
