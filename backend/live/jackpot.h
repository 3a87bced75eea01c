// Who gets what of a jackpot.
#pragma once

#include <span>
#include <vector>

namespace Backend::Live {

// `points` are those of the players from the first place on, `percents` what the first places get. The others share
// the rest, though none gets more than the last of those places, and nobody nothing. Equal points are worth equal
// coins, and what does not divide goes to the winner.
std::vector<int> ShareJackpot(int coins, std::span<const int> points, std::span<const int> percents);

}  // namespace Backend::Live
