// Turns lengths on the screen, such as the height of a keyboard, into those of the main canvas.
#pragma once

#include "core/engine.h"
#include "engine/scene/geometry.h"

namespace Kelmo {

class ScreenScaleHelper : public RefTarget {
public:
    ScreenScaleHelper(const Rect& canvas, const Rect& screen) : scale(canvas.Size().y / screen.Size().y) {}

    float ScreenSizeToCanvas(int pixels) const { return static_cast<float>(pixels) * scale; }

private:
    const float scale;
};

}  // namespace Kelmo
