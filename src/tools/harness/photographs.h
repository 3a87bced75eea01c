// Pictures of the screen, and how alike two of them are.
#pragma once

#include "core/engine.h"
#include "engine/drawing/bitmap.h"
#include "engine/drawing/painter.h"
#include "engine/time/routine.h"

#include <functional>
#include <optional>

namespace Engine {
class Stage;
}

namespace Kelmo::TDD {

// stage.Shared<Darkroom>(), filled by the host. Under a host that leaves it empty, no case is photographed.
struct Darkroom {
    std::function<Bitmap(Painter&, Vec2 pixels)> develop;
};

// Of the whole screen but what is on "OffCameraLayer", once all its pictures have been decoded.
Routine TakePhotograph(Stage&, Bitmap& photograph);

struct Comparison {
    float share = 0;                   // of the pixels that match
    std::optional<Bitmap> difference;  // red where they differ, cyan where only a neighbour matches; none for two sizes
};

Comparison CompareTextures(const Bitmap& photograph, const Bitmap& reference);

}  // namespace Kelmo::TDD
