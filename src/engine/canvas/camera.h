// The eye that looks at a canvas. All canvases lie in one plane, so that it has no place of its own.
#pragma once

#include "engine/drawing/color.h"
#include "engine/scene/component.h"

namespace Engine {

class Camera : public Component {
    DESCRIBED
public:
    Color background{0, 0, 0, 0};  // where nothing is drawn; transparent leaves it to cameras that are drawn before

private:
    void BeginDrawing(Painter&) override;
};

}  // namespace Engine
