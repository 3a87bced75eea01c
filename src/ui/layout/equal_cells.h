// Cells of one size that share a room: how large each can be in so many columns, and in which they are largest.
//
//     const EqualCells cards{.count = 12, .room = view, .gap = grid.spacing, .tallest = 500};
//     grid.columns = cards.BestColumns(2, 6);
//     grid.cell = cards.SizeIn(grid.columns);
#pragma once

#include "engine/scene/geometry.h"

#include <limits>

namespace Kelmo {

using namespace Engine;

struct EqualCells {
    int count = 1;
    Vec2 room, gap;
    float widthByHeight = 1;
    float tallest = std::numeric_limits<float>::max();

    int RowsIn(int columns) const;
    Vec2 ShareIn(int columns) const;             // of the room, whatever shape that is
    Vec2 SizeIn(int columns) const;              // in their own shape
    int BestColumns(int least, int most) const;  // with full rows, and few, where that makes little difference
};

}  // namespace Kelmo
