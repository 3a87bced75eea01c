#include "questions/mathgrid/math_grid_page.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridPage, property<&T::grid, &T::paper, &T::pad, &T::mascot, &T::sheet>())

static constexpr float pageEdge = 48, paperRim = 24, largestSquare = 160, mascotHeight = 370;

// All of them stand on the middle of their lower edge, counted from the middle of the page's.
void MathGridPage::PlaceChildren(Axis axis) {
    if (axis == &Vec2::x || !grid->ActiveModel()) return;
    const Vec2 room = node->rect.Size();
    const bool isUpright = room.y > room.x;
    sheet->SetActive(isUpright);
    isUpright ? PlaceUpright(room) : PlaceSideBySide(room);
}

Vec2 MathGridPage::PaperSize(Vec2 most) const {
    constexpr Vec2 rims{2 * paperRim, 2 * paperRim};
    const GridModel& model = *grid->ActiveModel();
    const Vec2 count{static_cast<float>(model.columnCount), static_cast<float>(model.rowCount)};
    const Vec2 square = (most - rims) / count;
    return count * std::min({square.x, square.y, largestSquare}) + rims;
}

void MathGridPage::PlaceUpright(Vec2 room) {
    const float foot = pad->size.y + pageEdge;
    pad->position = {};
    pad->scale = Evenly(1);
    paper->position = {0, foot};
    paper->size = PaperSize({room.x - 2 * pageEdge, room.y - foot - paperRim});
    mascot->position = {0, foot + paper->size.y};
    mascot->size.y = std::min(room.y - mascot->position.y, mascotHeight);
}

void MathGridPage::PlaceSideBySide(Vec2 room) {
    constexpr float padScale = 0.75f;
    const Vec2 padSize = pad->size * padScale;
    if (WideScreen::Is(*node)) room.x = WideScreen::FrameWidth(*node) + 2 * pageEdge;
    paper->size = PaperSize({room.x - padSize.x - 3 * pageEdge, room.y - pageEdge - paperRim});
    const float gap = std::min((room.x - paper->size.x - padSize.x) / 3, 3 * pageEdge);
    const float foot = std::max((room.y - std::max(paper->size.y, padSize.y + mascotHeight)) / 2, pageEdge);
    paper->position = {-(padSize.x + gap) / 2, foot};
    pad->position = {(paper->size.x + gap) / 2, foot};
    pad->scale = Evenly(padScale);
    mascot->position = pad->position + Vec2{0, padSize.y};
    mascot->size.y = std::min(room.y - mascot->position.y, mascotHeight);
}

}  // namespace Kelmo::App::Mission
