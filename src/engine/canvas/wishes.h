// The lengths that a part of a row or column asks for, or all of its parts together.
#pragma once

#include "engine/scene/node.h"

#include <algorithm>

namespace Engine {

struct Wishes {
    float minimum = 0, preferred = 0, flexible = 0;

    static Wishes Of(const Node& node, Axis axis) {
        return {node.MinimumLength(axis), node.PreferredLength(axis), node.FlexibleLength(axis)};
    }

    // What a part gets: all shrink together down to their minimum, and what is left over goes to the flexible ones.
    float ShareOf(float room, const Wishes& all) const {
        const float give = all.preferred - all.minimum, spare = room - all.preferred;
        if (spare > 0) return preferred + (all.flexible > 0 ? flexible * (spare / all.flexible) : 0);
        return preferred - (give > 0 ? (preferred - minimum) * std::min(-spare / give, 1.0f) : 0);
    }
};

}  // namespace Engine
