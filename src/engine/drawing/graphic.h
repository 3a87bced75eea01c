// Something drawn in the node's rectangle. What lies below it gets no touches unless it lets them pass.
#pragma once

#include "engine/drawing/color.h"
#include "engine/scene/node.h"

namespace Engine {

class Graphic : public Component {
    DESCRIBED
public:
    Color color;
    bool catchesTouches = true;

private:
    bool CatchesTouches(Vec2) const override { return catchesTouches; }
};

void Read(const Setting&, Color&);  // "0B2545" or "0B254580"

}  // namespace Engine
