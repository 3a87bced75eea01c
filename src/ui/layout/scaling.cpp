/*
 * Places scaled children by where they are drawn, and shrinks children by their tighter axis.
 */
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(ShrinkToFit)

void PlaceWhole(Node& child, Axis axis, float start, float length) {
    // Scaling works around the pivot, so the start is shifted: 100 at half scale with a middle
    // pivot is placed 25 earlier and drawn from start to start + 50.
    const float growth = length * (child.scale.x - 1);
    child.Place(axis, start + growth * (axis == &Vec2::x ? child.pivot.x : 1 - child.pivot.y), length);
}

void ShrinkToFit::PlaceChildren(Axis axis) {
    if (axis == &Vec2::x) return;
    for (const Ref<Node>& child : node->Children()) {
        const Vec2 share = node->rect.Size() / child->RealSize();
        child->scale = Evenly(std::min({1.0f, share.x, share.y}));
    }
}

}  // namespace Kelmo
