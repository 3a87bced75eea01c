// The thick edge of RoundBevelEffect, for pictures with square corners or with corners of their own.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

class BevelEffect : public MeshEffect {
    DESCRIBED
public:
    float BevelDistance() const { return bevelDistance; }
    void SetBevelDistance(float);

private:
    void OnEnabled() override { SetBevelDistance(bevelDistance); }
    void Reshape(Mesh&) override;

    Color pressedColor;    // shows above a face that has sunk
    Color bevelColorTint;  // shows below a raised one
    float bevelDistance = 1;
    Ref<Node> child;  // rides on the face
};

}  // namespace Kelmo
