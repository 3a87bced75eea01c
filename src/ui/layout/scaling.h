// Things of a fixed shape that get smaller as a whole.
#pragma once

#include "engine/scene/node.h"

namespace Kelmo {

using namespace Engine;

constexpr Vec3 Evenly(float scale) { return {scale, scale, 1}; }

// For layouts of children that are drawn larger or smaller as wholes: `start` is where the child is to begin in its
// parent, `length` what it has in its own units.
void PlaceWhole(Node& child, Axis, float start, float length);

// Scales each child down until it is no larger than this node.
class ShrinkToFit : public Component {
    DESCRIBED
    void PlaceChildren(Axis) override;
};

}  // namespace Kelmo
