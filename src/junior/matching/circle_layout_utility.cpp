/*
 * Deals out angles on a circle, group after group, and turns each into a position with an item's
 * id.
 */
#include "junior/matching/circle_layout_utility.h"

#include <numbers>

namespace Kelmo::Junior::CircleLayoutUtility {

static std::size_t SlotsOf(const Ref<MatchItemSetModel>& set) {
    return set && set->match_count > 0 ? set->items.size() * static_cast<std::size_t>(set->match_count) : 0;
}

std::vector<Slot> DistributeMatchSetsOnCircle(const std::vector<Ref<MatchItemSetModel>>& matchSets, Vec3 center,
                                              float radius, float groupPaddingAngleDegrees, float startAngleDegrees) {
    std::size_t total = 0;
    for (const Ref<MatchItemSetModel>& set : matchSets) total += SlotsOf(set);
    // Also keeps the divisions below from meeting zero, for an empty list too.
    if (total == 0) return {};

    const auto sets = static_cast<float>(matchSets.size());
    // With 3 groups a gap is at most 108 degrees, which leaves 36 for the items.
    const float gap = std::clamp(groupPaddingAngleDegrees, 0.0f, 0.9f * 360 / sets);
    const float step = (360 - sets * gap) / static_cast<float>(total);
    std::vector<Slot> slots;
    float degrees = startAngleDegrees;
    for (const Ref<MatchItemSetModel>& set : matchSets) {
        for (std::size_t i = 0; i < SlotsOf(set); ++i, degrees += step) {
            const float angle = degrees * std::numbers::pi_v<float> / 180;
            slots.push_back({center + Vec3{std::cos(angle), std::sin(angle), 0} * radius,
                             set->items[i % set->items.size()]});
        }
        // Two groups of 3 slots with gaps of 15 have steps of 55: from 10 they stand at 10, 65,
        // 120, then 190, 245, 300.
        degrees += gap;
    }
    return slots;
}

}  // namespace Kelmo::Junior::CircleLayoutUtility
