#include "engine/canvas/camera.h"
#include "engine/drawing/color_table.h"
#include "engine/drawing/painter.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Camera, extends<Component>(), property<&T::background>())

void Camera::BeginDrawing(Painter& painter) {
    if (background.a > 0) painter.frame.background = background;
}

}  // namespace Engine
