/*
 * Paints the small level badge from a model, whose two flags choose among three color pairs, and
 * picks the larger badge's picture by level.
 */
#include "ui/widgets/xp_icon.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(XPIcon,
    property<&T::front, &T::animator, &T::levelId>(),
    part<&T::futureSet, &XPIcon::ColorSet::text>("futureText"),
    part<&T::futureSet, &XPIcon::ColorSet::foreground>("future"),
    part<&T::obtainedSet, &XPIcon::ColorSet::text>("obtainedText"),
    part<&T::obtainedSet, &XPIcon::ColorSet::foreground>("obtained"),
    part<&T::collectSet, &XPIcon::ColorSet::text>("collectText"),
    part<&T::collectSet, &XPIcon::ColorSet::foreground>("collect"))

std::string LargeBadgeOf(int level) {
    // Steps must run from high to low, as the first match wins: 30 fails 50 and returns level-25.
    for (const int step : {50, 25, 10})
        if (level >= step) return FormatText("badges/level-{0}", step);
    return "badges/level-1";
}

void XPIcon::ApplyModel(const XPIconModel& model) {
    // The lock is tested first, so a locked level takes futureSet even when CanCollect is true.
    const ColorSet& set = !model.unlocked ? futureSet : model.CanCollect ? collectSet : obtainedSet;
    animator->SetOn(model.CanCollect);
    levelId->text = model.level;
    levelId->color = set.text;
    front->color = set.foreground;
}

}  // namespace Kelmo
