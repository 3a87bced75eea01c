// A handle that the finger moves from mark to mark, the first of which is 1.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

class StepSlider : public Component, public PressHandler, public DragHandler {
    DESCRIBED
public:
    int Value() const { return value; }
    void SetValue(int);  // tells nobody

    Event<int> onValueChanged;

private:
    void OnStarted() override;
    void OnPointerDown(Pointer& pointer) override { OnDrag(pointer); }
    void OnDrag(Pointer&) override;
    float ShareOf(int step) const { return static_cast<float>(step - 1) / static_cast<float>(steps - 1); }

    Ref<Node> fill, handle;
    Ref<ListBuilder> marks;
    int steps = 5;
    int value = 1;
};

}  // namespace Kelmo
