#include "engine/canvas/layout.h"
#include "engine/canvas/wishes.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Engine {

DESCRIBE(LayoutGroup, extends<Component>(), property<&T::padding, &T::alignment>())
DESCRIBE(RowOrColumn, extends<LayoutGroup>(), property<&T::spacing, &T::expand>())
DESCRIBE(Row, extends<RowOrColumn>())
DESCRIBE(Column, extends<RowOrColumn>())
DESCRIBE(Grid, extends<LayoutGroup>(), property<&T::cell, &T::spacing, &T::columns, &T::tallest, &T::centresLastRow>())

static float BothSides(const Edges& padding, Axis axis) { return padding.Min().*axis + padding.Max().*axis; }

float LayoutGroup::RoomInside(Axis axis) const { return node->rect.Size().*axis - BothSides(padding, axis); }

float LayoutGroup::StartOf(Axis axis, float length) const {
    const bool across = axis == &Vec2::x;
    const Vec2 place = PointOf(alignment);
    return (across ? padding.left : padding.top) + (RoomInside(axis) - length) * (across ? place.x : 1 - place.y);
}

// ---- rows and columns ----

// Along the row they add up, with the gaps between them; across it the longest one counts.
Wishes RowOrColumn::WishesOfChildren(Axis axis) const {
    Wishes all;
    int count = 0;
    const auto add = [&](float& total, float length) {
        total = axis == along ? total + length : std::max(total, length);
    };
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        ++count;
        add(all.minimum, child->MinimumLength(axis));
        add(all.preferred, child->PreferredLength(axis));
        add(all.flexible, std::max(child->FlexibleLength(axis), expand.*axis));
    }
    const float gaps = axis == along && count > 0 ? spacing * static_cast<float>(count - 1) : 0;
    return {all.minimum + gaps, all.preferred + gaps, all.flexible};
}

float RowOrColumn::MinimumLength(Axis axis) const { return BothSides(padding, axis) + WishesOfChildren(axis).minimum; }

float RowOrColumn::PreferredLength(Axis axis) const {
    return BothSides(padding, axis) + WishesOfChildren(axis).preferred;
}

void RowOrColumn::PlaceChildren(Axis axis) {
    if (axis == along)
        PlaceOneAfterTheOther();
    else
        PlaceSideBySide(axis);
}

void RowOrColumn::PlaceOneAfterTheOther() {
    const Wishes all = WishesOfChildren(along);
    const float room = RoomInside(along);
    float offset = StartOf(along, all.flexible > 0 ? room : std::min(room, all.preferred));
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        Wishes wishes = Wishes::Of(*child, along);
        wishes.flexible = std::max(wishes.flexible, expand.*along);
        const float length = wishes.ShareOf(room, all);
        child->Place(along, offset, length);
        offset += length + spacing;
    }
}

void RowOrColumn::PlaceSideBySide(Axis across) {
    const float room = RoomInside(across);
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        const bool fills = std::max(child->FlexibleLength(across), expand.*across) > 0;
        const float wanted = fills ? room : std::min(room, child->PreferredLength(across));
        const float length = std::max(wanted, child->MinimumLength(across));
        child->Place(across, StartOf(across, length), length);
    }
}

// ---- grids ----

int Grid::Count() const {
    return static_cast<int>(std::ranges::count_if(node->Children(), &Node::TakesPartInLayout, &Ref<Node>::operator*));
}

int Grid::ColumnsThatFit() const {
    const float step = cell.x + spacing.x;
    if (columns > 0 || step <= 0) return std::max(columns, 1);  // without a step, the cells have no size yet
    return std::max(1, static_cast<int>((RoomInside(&Vec2::x) + spacing.x + 0.001f) / step));
}

float Grid::LengthOf(Axis axis, int cells) const {
    return static_cast<float>(cells) * (cell.*axis + spacing.*axis) - spacing.*axis;
}

float Grid::MinimumLength(Axis axis) const {
    if (axis == &Vec2::y) return PreferredLength(axis);
    return BothSides(padding, axis) + LengthOf(axis, std::max(columns, 1));
}

float Grid::PreferredLength(Axis axis) const {
    const int count = Count();
    const int nearlySquare = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    const int fitting = ColumnsThatFit();
    const int cells = axis == &Vec2::y ? (count + fitting - 1) / fitting : columns > 0 ? columns : nearlySquare;
    return BothSides(padding, axis) + (cells > 0 ? LengthOf(axis, cells) : 0);
}

float Grid::CellHeight(int rows) const {
    const float share = (RoomInside(&Vec2::y) + spacing.y) / static_cast<float>(std::max(rows, 1)) - spacing.y;
    return std::max(cell.y, std::min(share, tallest));
}

void Grid::PlaceChildren(Axis axis) {
    const bool across = axis == &Vec2::x;
    const int count = Count(), inRow = std::min(ColumnsThatFit(), std::max(count, 1));
    const int rows = (count + inRow - 1) / inRow, inLastRow = count - (rows - 1) * inRow;
    const float length = across ? cell.x : CellHeight(rows), step = length + spacing.*axis;
    const float start = StartOf(axis, step * static_cast<float>(across ? inRow : rows) - spacing.*axis);
    const float indent = across && centresLastRow ? step * static_cast<float>(inRow - inLastRow) / 2 : 0;
    int index = 0;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        const int row = index / inRow, place = across ? index % inRow : row;
        child->Place(axis, start + static_cast<float>(place) * step + (row == rows - 1 ? indent : 0), length);
        ++index;
    }
}

}  // namespace Engine
