// Things of a fixed shape that get smaller as a whole.
#pragma once

#include "engine/scene/node.h"

namespace Kelmo {

using namespace Engine;

constexpr Vec3 Evenly(float scale) { return {scale, scale, 1}; }

// Scales each child down until it is no larger than this node.
class ShrinkToFit : public Component {
    DESCRIBED
    void PlaceChildren(Axis) override;
};

}  // namespace Kelmo
