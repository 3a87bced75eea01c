// A battle as one of its two players sees it.
#pragma once

#include "backend/splash/battle.h"

namespace Backend::Splash {

const Json& RulesFor(const Visit&, const Account&);  // the part of battles.json

std::string_view StatusOf(const Battle&, int viewer);
Json ItemOf(Visit&, const Account& viewer, const Battle&);
std::string ReasonOf(Visit&, const Account& viewer, const Battle&);  // for a result that the points do not explain
Json ScoresOf(const Battle&, int viewer);                            // both sides' answers, and who has won

inline constexpr const char* tileAddress = "/v3/splash-battle-widget";
Json TileOf(Visit&, int player);  // on its home, with the status that presses most

// One row for each rival, or more while results have not been looked at.
std::vector<Battle> ListFor(Visit&, const Account& viewer);

}  // namespace Backend::Splash
