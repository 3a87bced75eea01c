#include "engine/canvas/fitters.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(SizeFitter, extends<Component>(), property<&T::width, &T::height, &T::widest, &T::fillsParent>())
DESCRIBE(AspectFitter, extends<Component>(), property<&T::mode, &T::ratio>())

void SizeFitter::FitNode(Axis axis) {
    const Fit fit = axis == &Vec2::x ? width : height;
    if (fit == Fit::None) return;
    const float least = fillsParent ? node->Parent()->rect.Size().*axis : 0;
    const float length = fit == Fit::Minimum ? node->MinimumLength(axis) : node->PreferredLength(axis);
    node->SetLength(axis, std::max(least, axis == &Vec2::x ? std::min(length, widest) : length));
}

void AspectFitter::FitNode(Axis axis) {
    const bool across = axis == &Vec2::x;
    if (mode == Mode::HeightFromWidth) {
        if (!across) node->SetLength(axis, node->rect.Size().x / ratio);
    } else if (mode == Mode::WidthFromHeight) {
        if (across) node->SetLength(axis, node->RealSize().y * ratio);
    } else {
        const Vec2 room = node->Parent()->RealSize();
        const bool isFlat = room.x < room.y * ratio;  // flatter than the parent
        const float width = isFlat == (mode == Mode::InsideParent) ? room.x : room.y * ratio;
        node->SetLength(axis, across ? width : width / ratio);
    }
}

}  // namespace Engine
