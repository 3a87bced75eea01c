// Lets several fingers count at once for as long as its node is shown.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Kelmo {

class MultiTouch : public Component {
    DESCRIBED
    void OnEnabled() override { Count(1); }
    void OnDisabled() override { Count(-1); }
    void Count(int more);
};

}  // namespace Kelmo
