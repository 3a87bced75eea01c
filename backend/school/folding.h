// Texts as a search compares them: without capitals and accents.
#pragma once

#include <string>
#include <string_view>

namespace Backend {

std::string Folded(std::string_view text);
std::string Folded(char32_t character);

}  // namespace Backend
