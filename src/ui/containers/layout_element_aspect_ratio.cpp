/*
 * Gives the layout the length of the side that follows, and -1 for the one that leads.
 */
#include "ui/containers/layout_element_aspect_ratio.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(LayoutElementAspectRatio,
    extends<Component>(),
    property<&T::AspectRatio, &T::HeightControlsWidth, &T::UpdateMinInsteadOfPreferred>())

float LayoutElementAspectRatio::Following(Axis axis) const {
    const bool isWidth = axis == &Vec2::x;
    if (isWidth != HeightControlsWidth) return -1;
    const Vec2 size = node->rect.Size();
    // Fractions of the leading side are dropped first: 99.9 by 2 gives 49.5.
    return std::trunc(isWidth ? size.y : size.x) / AspectRatio;
}

}  // namespace Kelmo
