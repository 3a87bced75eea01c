// Small tilts, so that cards look as if laid down by hand.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

// Of the picture alone, and another one whenever it changes.
class RandomRotation : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;

    float range = 0;  // degrees, half of them to either side
};

// Of the node with all that is below it, to either side.
class PanelRandomRotation : public Component {
    DESCRIBED
public:
    Vec3 GetCurrentRotation() const { return appliedRotation; }
    void SetCurrentRotation(Vec3);  // that of another panel, say

private:
    void OnCreated() override;

    Vec2 randomRange;  // least and most degrees
    Vec3 appliedRotation;
};

}  // namespace Kelmo
