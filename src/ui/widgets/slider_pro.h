// A slider that also tells when a finger comes and goes. Its handle slides within the handle's parent.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/node.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

using namespace Engine;

class SliderPro : public Component, public PressHandler, public DragHandler {
    DESCRIBED
public:
    enum class Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

    float Value() const { return value; }
    float Range() const { return maxValue - minValue; }
    void SetValue(float);
    void SetValueWithoutNotify(float);

    bool interactable = true;
    Event<float> onValueChanged;
    Event<Pointer&> onPointerDownEvent;  // before the value follows the finger
    Event<Pointer&> onPointerUpEvent;

private:
    void OnEnabled() override { SetValueWithoutNotify(value); }
    void OnDisabled() override { isHeld = false; }
    void OnPointerDown(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnPointerUp(Pointer&) override;

    Axis Along() const { return direction < Direction::BottomToTop ? &Vec2::x : &Vec2::y; }
    bool IsReversed() const { return direction == Direction::RightToLeft || direction == Direction::TopToBottom; }

    Ref<Node> handle, fill;  // it need have no fill
    Direction direction = Direction::LeftToRight;
    float minValue = 0, maxValue = 1;
    bool wholeNumbers = false;
    float value = 0;
    bool isHeld = false;
};

}  // namespace Kelmo
