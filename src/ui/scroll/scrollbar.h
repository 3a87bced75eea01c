// Shows which part of a content is in view, and moves it. Its handle fills that part of the bar:
//
//     bar: anchors=right size=16,0
//         Scrollbar handle=handle
//         handle: anchors=fill
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

class Scrollbar : public Component, public DragHandler {
    DESCRIBED
public:
    Event<float> onValueChanged;  // by a finger

    void Show(float value, float size);  // both from 0 to 1; the lower or left end is 0

private:
    void OnPotentialDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    float PlaceOf(const Pointer&) const;  // along the bar, from 0 to 1

    Ref<Node> handle;
    bool isHorizontal = false;
    float value = 0, size = 1;
    float grabbed = 0;  // where the finger holds the handle
};

}  // namespace Kelmo
