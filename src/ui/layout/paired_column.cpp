/*
 * Groups children into rows of one or two places, in their order. Measuring and placing both start
 * from Rows(), so they agree on who stands beside whom. PlaceChildren then gives each row its
 * height out of the total wishes. As the grouping depends on the width inside, a height holds only
 * for the width at which it was asked.
 */
#include "ui/layout/paired_column.h"
#include "engine/canvas/gives_way.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(PairedColumn, extends<LayoutGroup>(), property<&T::spacing, &T::pairsFrom, &T::fillsRows, &T::stacks>())

bool PairedColumn::HasPairs() const {
    // While the node gives way, this replaces pairsFrom altogether: a width of 1000 has pairs
    // then, but not with the usual 1800.
    constexpr float least = 800;
    return RoomInside(&Vec2::x) >= (GivesWay::On(*node) ? least : pairsFrom);
}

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
    // What is left beside the first one after one more gap: if that is 500 high, 200 are taken and
    // the spacing is 20, a child of up to 280 fits.
    const float room = row.front()->PreferredLength(&Vec2::y) - SecondPlace(row).preferred - spacing.y;
    return row.size() == 1 || (stacks && child.PreferredLength(&Vec2::y) <= room);
}

// ---- heights ----

void PairedColumn::Add(Wishes& all, const Wishes& next) const {
    all.minimum += next.minimum + spacing.y;
    all.preferred += next.preferred + spacing.y;
    all.flexible += next.flexible;
}

Wishes PairedColumn::SecondPlace(const Neighbours& row) const {
    // Add counts a gap with each entry, so the sum starts one gap below zero: two of 100 with a
    // spacing of 10 give -10 + 110 + 110 = 210.
    Wishes all{-spacing.y, -spacing.y};
    for (std::size_t i = 1; i < row.size(); ++i) Add(all, Wishes::Of(*row[i], &Vec2::y));
    return all;
}

Wishes PairedColumn::Height(const Neighbours& row) const {
    const Wishes first = Wishes::Of(*row.front(), &Vec2::y), second = SecondPlace(row);
    return {std::max(first.minimum, second.minimum), std::max(first.preferred, second.preferred),
            std::max(first.flexible, second.flexible)};
}

Wishes PairedColumn::Height() const {
    const std::vector<Neighbours> rows = Rows();
    Wishes all{-spacing.y, -spacing.y};
    for (const Neighbours& row : rows) Add(all, Height(row));
    // Without rows, the sum would still be minus one gap.
    return rows.empty() ? Wishes() : all;
}

// In width, it takes what it is given.
float PairedColumn::MinimumLength(Axis axis) const {
    return axis == &Vec2::x ? 0 : Height().minimum + padding.top + padding.bottom;
}

float PairedColumn::PreferredLength(Axis axis) const {
    return axis == &Vec2::x ? 0 : Height().preferred + padding.top + padding.bottom;
}

void PairedColumn::PlaceChildren(Axis axis) {
    const Wishes all = Height();
    float top = padding.top;
    for (const Neighbours& row : Rows()) {
        if (axis == &Vec2::x) {
            PlaceAcross(row);
            continue;
        }
        const float height = Height(row).ShareOf(RoomInside(axis), all);
        PlaceDown(row, top, height);
        top += height + spacing.y;
    }
}

// Of those that share a place, the first one gets what is left of it.
void PairedColumn::PlaceDown(const Neighbours& row, float top, float height) const {
    row.front()->Place(&Vec2::y, top, height);
    // Negative if the row is lower than they prefer, which shortens the first of them. In a row of
    // 500, two of 200 with a gap of 20 leave 80, so they get 280 and 200.
    float spare = height - SecondPlace(row).preferred;
    for (std::size_t i = 1; i < row.size(); ++i) {
        const float length = row[i]->PreferredLength(&Vec2::y) + std::exchange(spare, 0.0f);
        row[i]->Place(&Vec2::y, top, length);
        top += length + spacing.y;
    }
}

void PairedColumn::PlaceAcross(const Neighbours& row) const {
    const bool keepsPlace = !fillsRows && HasPairs() && row.front()->FlexibleLength(&Vec2::x) == 0;
    const bool isWhole = row.size() == 1 && !keepsPlace;
    // With 1800 inside and a gap of 40, a place is 880 wide, and the second one starts 920 after
    // the first.
    const float width = isWhole ? RoomInside(&Vec2::x) : (RoomInside(&Vec2::x) - spacing.x) / 2;
    for (const Ref<Node>& child : row)
        child->Place(&Vec2::x, padding.left + (child == row.front() ? 0 : width + spacing.x), width);
}

}  // namespace Kelmo
