#include "ui/widgets/slider_pro.h"
#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SliderPro,
    property<&T::fill, &T::handle, &T::direction>(),
    property<&T::minValue, &T::maxValue, &T::wholeNumbers, &T::value>())

void SliderPro::SetValue(float wanted) {
    const float before = value;
    SetValueWithoutNotify(wanted);
    if (value != before) onValueChanged(value);
}

void SliderPro::SetValueWithoutNotify(float wanted) {
    value = std::clamp(wholeNumbers ? std::round(wanted) : wanted, minValue, maxValue);
    const float share = maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
    const float place = IsReversed() ? 1 - share : share;
    handle->anchors.min.*Along() = handle->anchors.max.*Along() = place;
    if (fill) (IsReversed() ? fill->anchors.min : fill->anchors.max).*Along() = place;
}

void SliderPro::OnPointerDown(Pointer& pointer) {
    if (!interactable || !IsInteractable(*node)) return;
    isHeld = true;
    onPointerDownEvent(pointer);
    OnDrag(pointer);
}

// In the track's own coordinates, since it may be turned.
void SliderPro::OnDrag(Pointer& pointer) {
    if (!isHeld) return;
    const Node& track = *handle->Parent();
    const Vec2 finger = track.toStage.Inverse() * pointer.position - track.rect.min;
    const float place = finger.*Along() / track.rect.Size().*Along();
    SetValue(std::lerp(minValue, maxValue, IsReversed() ? 1 - place : place));
}

void SliderPro::OnPointerUp(Pointer& pointer) {
    if (std::exchange(isHeld, false)) onPointerUpEvent(pointer);
}

}  // namespace Kelmo
