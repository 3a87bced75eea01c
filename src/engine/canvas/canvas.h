// A canvas of its own: a node that fills the window, with units of its own size.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

// Belongs on a child of the root. Its size on the screen follows the window; whoever wants to know
// puts a component with OnResized on the same node.
class Canvas : public Component {
    DESCRIBED
public:
    Vec2 reference;         // as in Screen; without one, the stage's own units hold
    bool inPixels = false;  // one unit is one pixel, whatever the window's size

    float PixelsPerUnit() const;

private:
    void FitNode(Axis) override;
};

}  // namespace Engine
