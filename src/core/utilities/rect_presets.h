// Places for nodes in their parents, by name.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

enum class AnchorPresets {
    TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight,
    BottomStretch, VertStretchLeft, VertStretchRight, VertStretchCenter, HorStretchTop, HorStretchMiddle,
    HorStretchBottom, StretchAll
};

enum class PivotPresets {
    TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight
};

void SetAnchor(Node&, AnchorPresets, int offsetX = 0, int offsetY = 0);
void SetPivot(Node&, PivotPresets);

}  // namespace Kelmo
