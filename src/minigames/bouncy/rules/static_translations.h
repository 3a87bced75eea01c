// What bouncy sums says between two sums when the server has sent no words of its own.
#pragma once

#include <string>
#include <vector>

namespace Kelmo::BouncySums::StaticTranslations {

std::vector<std::string> Praise();
std::string SpeedUp();
std::string TimesSign();

// Looks up all that the game may say, also what only a server asks for, so that the catalogues keep it.
void AddBouncySumsTranslations();

}  // namespace Kelmo::BouncySums::StaticTranslations
