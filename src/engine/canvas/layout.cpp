#include "engine/canvas/layout.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Engine {

DESCRIBE(RowOrColumn, property<&T::spacing, &T::padding>())
DESCRIBE(Row, extends<RowOrColumn>())
DESCRIBE(Column, extends<RowOrColumn>())

float RowOrColumn::PreferredLength(Axis axis) const {
    float sum = -spacing, longest = 0;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->IsSwitchedOn()) continue;
        sum += child->PreferredLength(axis) + spacing;
        longest = std::max(longest, child->PreferredLength(axis));
    }
    return 2 * padding.*axis + (axis == along ? std::max(sum, 0.0f) : longest);
}

void RowOrColumn::PlaceChildren(Axis axis) {
    const float inside = node->rect.Size().*axis - 2 * padding.*axis;
    float room = inside + spacing, preferred = 0, flexible = 0;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->IsSwitchedOn()) continue;
        room -= spacing;
        preferred += child->PreferredLength(axis);
        flexible += child->FlexibleLength(axis);
    }
    const float shrink = preferred > room ? std::max(room, 0.0f) / preferred : 1;
    const float perShare = preferred < room && flexible > 0 ? (room - preferred) / flexible : 0;

    float offset = padding.*axis;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->IsSwitchedOn()) continue;
        const float length = child->PreferredLength(axis) * shrink + child->FlexibleLength(axis) * perShare;
        child->Place(axis, offset, axis == along ? length : inside);
        if (axis == along) offset += length + spacing;
    }
}

}  // namespace Engine
