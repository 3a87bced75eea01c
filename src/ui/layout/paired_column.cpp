#include "ui/layout/paired_column.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(PairedColumn, extends<LayoutGroup>(), property<&T::spacing, &T::pairsFrom, &T::fillsRows>())

std::vector<PairedColumn::Neighbours> PairedColumn::Rows() const {
    std::vector<Neighbours> rows;
    bool isPlaceFree = false;  // beside the last one
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        const bool isNarrow = HasPairs() && child->FlexibleLength(&Vec2::x) == 0;
        const bool isSecond = isNarrow && isPlaceFree;
        if (!isSecond) rows.emplace_back();
        rows.back().push_back(child);
        isPlaceFree = isNarrow && !isSecond;
    }
    return rows;
}

static float HeightOf(const std::vector<Ref<Node>>& row) {
    float height = 0;
    for (const Ref<Node>& child : row) height = std::max(height, child->PreferredLength(&Vec2::y));
    return height;
}

float PairedColumn::MinimumLength(Axis axis) const { return axis == &Vec2::y ? PreferredLength(axis) : 0; }

float PairedColumn::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return 0;  // it takes the width that it is given
    const std::vector<Neighbours> rows = Rows();
    float height = padding.top + padding.bottom + spacing.y * (std::max<float>(rows.size(), 1) - 1);
    for (const Neighbours& row : rows) height += HeightOf(row);
    return height;
}

void PairedColumn::PlaceChildren(Axis axis) {
    float top = padding.top;
    for (const Neighbours& row : Rows()) {
        if (axis == &Vec2::x) {
            PlaceAcross(row);
            continue;
        }
        const float height = HeightOf(row);
        for (const Ref<Node>& child : row) child->Place(axis, top, height);
        top += height + spacing.y;
    }
}

void PairedColumn::PlaceAcross(const Neighbours& row) const {
    const bool keepsPlace = !fillsRows && HasPairs() && row.front()->FlexibleLength(&Vec2::x) == 0;
    const float count = keepsPlace ? 2 : static_cast<float>(row.size());
    const float width = (RoomInside(&Vec2::x) - spacing.x * (count - 1)) / count;
    float left = padding.left;
    for (const Ref<Node>& child : row) {
        child->Place(&Vec2::x, left, width);
        left += width + spacing.x;
    }
}

}  // namespace Kelmo
