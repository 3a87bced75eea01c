// What bends flat pictures into a party: a rainbow, and rays of light.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo::App::Mission {

// Half a ring above the node's lower edge. The height of the picture is the thickness of the ring, and as far as it is
// filled from the left, the ring is there.
class RainbowEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;

    float radius = 300;  // inside
};

// From the middle of the node as far as it is wide. A sprite of that size would take the memory of a whole screen.
class RaysEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;
};

}  // namespace Kelmo::App::Mission
