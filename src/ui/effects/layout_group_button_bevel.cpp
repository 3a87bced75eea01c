#include "ui/effects/layout_group_button_bevel.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LayoutGroupButtonBevel, accessors<&T::OriginalPadding, &T::SetPadding>("padding"), extends<Row>())

void LayoutGroupButtonBevel::SetBevelDistance(float distance) {
    bevelDistance = static_cast<int>(distance);
    if (!firstDistance) firstDistance = bevelDistance;
    SetPadding(originalPadding);
}

void LayoutGroupButtonBevel::SetPadding(Edges original) {
    padding = originalPadding = original;
    padding.top -= BevelDistance();
}

// While a finger presses a tile, a full page must not move away from below it.
float LayoutGroupButtonBevel::AtRest(Axis axis, float length) const {
    return axis == &Vec2::y ? length + static_cast<float>(bevelDistance - firstDistance.value_or(0)) : length;
}

}  // namespace Kelmo
