// Keeps nodes clear of notches and rounded corners, however the device is turned.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class CanvasSafeArea : public Component {
    DESCRIBED
    void OnUpdate(float) override;

    std::vector<Ref<Node>> safeAreasRect;
    Rect lastSafeArea;  // in pixels
};

}  // namespace Kelmo
