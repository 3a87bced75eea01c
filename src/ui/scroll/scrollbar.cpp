/*
 * Turns a value and a size into the handle's anchors, and a drag back into a value that Show
 * clamps, stores and draws before onValueChanged reports it.
 */
#include "ui/scroll/scrollbar.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Scrollbar, extends<Component>(), property<&T::handle, &T::isHorizontal>())

void Scrollbar::Show(float shownValue, float shownSize) {
    value = std::clamp(shownValue, 0.0f, 1.0f);
    size = shownSize;
    const Axis along = isHorizontal ? &Vec2::x : &Vec2::y;
    handle->anchors.min.*along = value * (1 - size);
    handle->anchors.max.*along = value * (1 - size) + size;
}

float Scrollbar::PlaceOf(const Pointer& pointer) const {
    const Vec2 place = (node->toStage.Inverse() * pointer.position - node->rect.min) / node->rect.Size();
    return isHorizontal ? place.x : place.y;
}

void Scrollbar::OnPotentialDrag(Pointer& pointer) {
    grabbed = PlaceOf(pointer) - value * (1 - size);
    // A press beside the handle takes it by its middle: with size 0.2 and value 0, a press at 0.7
    // gives (0.7 - 0.1) / 0.8 = 0.75.
    if (grabbed < 0 || grabbed > size) grabbed = size / 2;
    OnDrag(pointer);
}

void Scrollbar::OnDrag(Pointer& pointer) {
    // A handle that fills the bar has no way to go, and 1 - size would divide by zero.
    if (size >= 1) return;
    Show((PlaceOf(pointer) - grabbed) / (1 - size), size);
    onValueChanged(value);
}

}  // namespace Kelmo
