// Scales the triangles of a picture, whatever its size, until they fit another rectangle or fill it.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

enum class FitMode { Fit, Fill };

class FitToViewportEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;
    void OnResized() override { MarkDirty(); }

    Ref<Node> viewport;  // the parent, unless told otherwise
    FitMode mode = FitMode::Fit;
    float padding = 0;  // at each side
};

}  // namespace Kelmo
