/*
 * Finds the largest cells of one shape that fit a room, trying each number of columns in turn.
 */
#include "ui/layout/equal_cells.h"

#include <algorithm>
#include <vector>

namespace Kelmo {

// Rounds up; a count of 0 still gives one row, so ShareIn does not divide by zero.
int EqualCells::RowsIn(int columns) const { return std::max((count + columns - 1) / columns, 1); }

Vec2 EqualCells::ShareIn(int columns) const {
    const Vec2 cells{static_cast<float>(columns), static_cast<float>(RowsIn(columns))};
    // One gap more than there is makes each cell own one.
    return (room + gap) / cells - gap;
}

Vec2 EqualCells::SizeIn(int columns) const {
    const Vec2 share = ShareIn(columns);
    const float height = std::max(std::min({share.y, share.x / widthByHeight, tallest}), 0.0f);
    return {height * widthByHeight, height};
}

// Needs least <= most, or good stays empty. Three cells in 600x400 with gaps of 20 are 190 high in
// two columns and 186.67 in three: both count as good, and three has full rows.
int EqualCells::BestColumns(int least, int most) const {
    constexpr float nearly = 0.95f;
    float largest = 0;
    for (int columns = least; columns <= most; ++columns) largest = std::max(largest, SizeIn(columns).y);
    std::vector<int> good;
    for (int columns = least; columns <= most; ++columns)
        if (SizeIn(columns).y >= nearly * largest) good.push_back(columns);
    const auto full = std::ranges::find_if(good, [&](int columns) { return count % columns == 0; });
    return full != good.end() ? *full : good.front();
}

}  // namespace Kelmo
