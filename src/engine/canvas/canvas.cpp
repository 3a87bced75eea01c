#include "engine/canvas/canvas.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(Canvas, extends<Component>(), property<&T::reference, &T::inPixels>())

float Canvas::PixelsPerUnit() const {
    const Screen& screen = node->stage.screen;
    if (inPixels) return 1;
    return reference == Vec2() ? screen.PixelsPerUnit() : screen.PixelsPerUnit(reference);
}

void Canvas::FitNode(Axis axis) {
    const Screen& screen = node->stage.screen;
    const float scale = PixelsPerUnit() / screen.PixelsPerUnit();
    node->anchors = {};
    node->position = {};
    node->scale = {scale, scale, scale};
    node->size.*axis = screen.pixels.*axis / PixelsPerUnit();
}

}  // namespace Engine
