// Places on a circle for all items of a game: an arc for each group, with equal gaps between them.
#pragma once

#include "junior/matching/matching_game_model.h"

namespace Kelmo::Junior::CircleLayoutUtility {

struct Slot {
    Vec3 position;
    int itemId = 0;
};

// In the plane of x and y, anticlockwise. The gaps take nine tenths of the circle at most.
std::vector<Slot> DistributeMatchSetsOnCircle(const std::vector<Ref<MatchItemSetModel>>& matchSets, Vec3 center,
                                              float radius, float groupPaddingAngleDegrees, float startAngleDegrees);

}  // namespace Kelmo::Junior::CircleLayoutUtility
