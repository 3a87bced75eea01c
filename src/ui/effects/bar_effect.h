// Makes the picture on its node the bar of a progress bar: round, never shorter than high, with a shine, and with the
// light at its end.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

class BarEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;

    bool light = true;
};

}  // namespace Kelmo
