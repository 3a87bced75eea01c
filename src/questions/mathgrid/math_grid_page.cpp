#include "questions/mathgrid/math_grid_page.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "questions/mathgrid/math_grid_signals.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridPage,
    property<&T::grid, &T::paper, &T::pad, &T::mascot, &T::sheet>(),
    on<&T::MakeRoom>(MissionSignals::cmd_question_stand_above),
    on<&T::BringNumpad>(SignalsMathGridQT::cmd_Load))

static constexpr float pageEdge = 48, paperRim = 24, largestSquare = 160, mascotHeight = 370;
static constexpr float smallPad = 0.75f, mostOfHeight = 0.47f;  // of the page, for a pad at its foot

// The card that follows an answer takes the place of the numpad. After the last sum of a level, this page is gone
// before the card is, and does not hear that there is room again. So each sum brings its numpad.
void MathGridPage::MakeRoom(Vec2 taken) {
    SafeKill(movement);
    movement = Animate().Append(To<&MathGridPage::sunk>(*this, taken.y > 0 ? 1 : 0, 0.3f));
}

// All of them stand on the middle of their lower edge, counted from the middle of the page's.
void MathGridPage::PlaceChildren(Axis axis) {
    if (axis == &Vec2::x || !grid->ActiveModel()) return;
    Vec2 room = node->rect.Size();
    const float scale = std::min(mostOfHeight * room.y / pad->size.y, 1.0f), foot = pad->size.y * scale + pageEdge;
    const Vec2 above = PaperSize({room.x - 2 * pageEdge, room.y - foot - paperRim});
    if (WideScreen::Is(*node)) room.x = WideScreen::FrameWidth(*node) + 2 * pageEdge;
    const Vec2 beside = PaperSize({room.x - pad->size.x * smallPad - 3 * pageEdge, room.y - pageEdge - paperRim});
    const bool isAbove = !WideScreen::Is(*node) && above.y > beside.y;
    sheet->SetActive(isAbove);
    paper->size = isAbove ? above : beside;
    pad->scale = Evenly(isAbove ? scale : smallPad);
    isAbove ? PlaceAbovePad(foot) : PlaceBesidePad(room);
    mascot->size.y = std::min(room.y - mascot->position.y, mascotHeight);
}

Vec2 MathGridPage::PaperSize(Vec2 most) const {
    constexpr Vec2 rims{2 * paperRim, 2 * paperRim};
    const GridModel& model = *grid->ActiveModel();
    const Vec2 count{static_cast<float>(model.columnCount), static_cast<float>(model.rowCount)};
    const Vec2 square = (most - rims) / count;
    return count * std::min({square.x, square.y, largestSquare}) + rims;
}

void MathGridPage::PlaceAbovePad(float foot) {
    pad->position = {0, -sunk * foot};
    sheet->position.y = (1 - sunk) * (foot - pageEdge);
    paper->position = {0, foot};
    mascot->position = {0, foot + paper->size.y};
}

void MathGridPage::PlaceBesidePad(Vec2 room) {
    const Vec2 padSize = pad->size * smallPad;
    const float gap = std::min((room.x - paper->size.x - padSize.x) / 3, 3 * pageEdge);
    const float foot = std::max((room.y - std::max(paper->size.y, padSize.y + mascotHeight)) / 2, pageEdge);
    paper->position = {-(padSize.x + gap) / 2, foot};
    pad->position = {(paper->size.x + gap) / 2, foot};
    mascot->position = pad->position + Vec2{0, padSize.y};
}

}  // namespace Kelmo::App::Mission
