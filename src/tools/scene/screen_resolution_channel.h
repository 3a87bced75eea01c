// How a test asks whoever hosts its scene for another size of the screen.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/geometry.h"

namespace Kelmo::TDD {

struct ScreenResolutionChannel {
    static void SetScreenResolution(Vec2 resolution) { SetScreenResolutionEvent(resolution); }

    static inline Event<Vec2> SetScreenResolutionEvent;
};

}  // namespace Kelmo::TDD
