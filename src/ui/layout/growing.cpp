#include "ui/layout/growing.h"

namespace Kelmo {

DESCRIBE(LargerWhenUpright, inject<&T::isTablet>("isTablet"))
DESCRIBE(StretchedCells)

void LargerWhenUpright::Grow() {
    constexpr float larger = 4.0f / 3;
    const Vec2 room = node->Parent()->RealSize();
    const float scale = isTablet && room.y > room.x * larger ? larger : 1;
    const float margin = (1 - 1 / scale) / 2;
    node->anchors = {{margin, margin}, {1 - margin, 1 - margin}};
    node->scale = {scale, scale, 1};
}

void StretchedCells::OnResized() {
    Grid& grid = *node->Get<Grid>();
    const float room = node->rect.Size().x - grid.padding.left - grid.padding.right, gap = grid.spacing.x;
    const float columns = std::max(1.0f, std::floor((room + gap) / (least.x + gap)));
    grid.cell = least * (((room + gap) / columns - gap) / least.x);
}

}  // namespace Kelmo
