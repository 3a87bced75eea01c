#include "ui/layout/paired_column.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(PairedColumn, extends<LayoutGroup>(), property<&T::spacing, &T::pairsFrom, &T::fillsRows, &T::stacks>())

std::vector<PairedColumn::Neighbours> PairedColumn::Rows() const {
    std::vector<Neighbours> rows;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        if (rows.empty() || !HasPlaceFor(*child, rows.back())) rows.emplace_back();
        rows.back().push_back(child);
    }
    return rows;
}

bool PairedColumn::HasPlaceFor(const Node& child, const Neighbours& row) const {
    const auto isNarrow = [](const Node& one) { return one.FlexibleLength(&Vec2::x) == 0; };
    if (!HasPairs() || !isNarrow(child) || !isNarrow(*row.front())) return false;
    const float room = row.front()->PreferredLength(&Vec2::y) - HeightOfSecondPlace(row) - spacing.y;
    return row.size() == 1 || (stacks && child.PreferredLength(&Vec2::y) <= room);
}

float PairedColumn::HeightOfSecondPlace(const Neighbours& row) const {
    float height = -spacing.y;
    for (std::size_t i = 1; i < row.size(); ++i) height += row[i]->PreferredLength(&Vec2::y) + spacing.y;
    return height;
}

float PairedColumn::HeightOf(const Neighbours& row) const {
    return std::max(row.front()->PreferredLength(&Vec2::y), HeightOfSecondPlace(row));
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
        PlaceDown(row, top);
        top += HeightOf(row) + spacing.y;
    }
}

// Of those that share a place, the first one gets what is left of it.
void PairedColumn::PlaceDown(const Neighbours& row, float top) const {
    const float height = HeightOf(row);
    row.front()->Place(&Vec2::y, top, height);
    float spare = height - HeightOfSecondPlace(row);
    for (std::size_t i = 1; i < row.size(); ++i) {
        const float length = row[i]->PreferredLength(&Vec2::y) + std::exchange(spare, 0.0f);
        row[i]->Place(&Vec2::y, top, length);
        top += length + spacing.y;
    }
}

void PairedColumn::PlaceAcross(const Neighbours& row) const {
    const bool keepsPlace = !fillsRows && HasPairs() && row.front()->FlexibleLength(&Vec2::x) == 0;
    const bool isWhole = row.size() == 1 && !keepsPlace;
    const float width = isWhole ? RoomInside(&Vec2::x) : (RoomInside(&Vec2::x) - spacing.x) / 2;
    for (const Ref<Node>& child : row)
        child->Place(&Vec2::x, padding.left + (child == row.front() ? 0 : width + spacing.x), width);
}

}  // namespace Kelmo
