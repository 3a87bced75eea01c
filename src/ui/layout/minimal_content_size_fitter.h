// A SizeFitter whose node grows with its content, but does not shrink again.
#pragma once

#include "core/engine.h"
#include "engine/canvas/fitters.h"

namespace Kelmo {

class MinimalContentSizeFitter : public SizeFitter {
    DESCRIBED
    void FitNode(Axis) override;

    bool minimalOverride = true;  // false: it shrinks, too
};

}  // namespace Kelmo
