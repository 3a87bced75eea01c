/*
 * Picks one scale for all that stands in the node and places the children in room divided by that
 * scale. Fit tries the sizes against canvas and texts; PreferredLength and PlaceChildren then read
 * the result through Scale(). OnResized fits again only when the inner width has changed.
 */
#include "ui/text/larger_lines.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(LargerLines, extends<LayoutGroup>(), property<&T::text, &T::words, &T::like>())

namespace {

struct LineSize {
    float scale;
    Vec2 leastCanvas;
    int mostLines, mostLinesOfWords;
};
// Tried from the top, so the larger scales have to come first. On a low canvas 1.28 is reached by
// three lines with words on one, or two lines with words on two.
constexpr LineSize sizes[] = {
    {1.72f, {1600, 1600}, 2, 1}, {1.5f, {1600, 1600}, 2, 1},
    {1.28f, {0, 1600}, 3, 2},    {1.28f, {0, 0}, 3, 1},      {1.28f, {0, 0}, 2, 2}};

}  // namespace

void LargerLines::Fit() {
    const Vec2 canvas = node->stage.screen.CanvasSize();
    fittedRoom = RoomInside(&Vec2::x);
    const auto fits = [&](const LineSize& size) {
        // The lines are broken before scaling: 860 of room at 1.72 leaves them 500.
        const float room = fittedRoom / size.scale;
        return canvas.x >= size.leastCanvas.x && canvas.y >= size.leastCanvas.y && text->FitsInto(room, size.mostLines) &&
               (!words || words->FitsInto(room, size.mostLinesOfWords));
    };
    const auto* const largest = std::ranges::find_if(sizes, fits);
    scale = largest != std::end(sizes) ? largest->scale : 1;
}

void LargerLines::OnResized() {
    if (!like && RoomInside(&Vec2::x) != fittedRoom) Fit();
}

float LargerLines::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return 0;  // it takes the width that there is
    float tallest = 0;
    for (const Ref<Node>& child : node->Children())
        if (child->TakesPartInLayout()) tallest = std::max(tallest, child->PreferredLength(axis));
    // The padding lies outside the scaled children and keeps its size.
    return padding.top + padding.bottom + tallest * Scale();
}

void LargerLines::PlaceChildren(Axis axis) {
    const bool isAcross = axis == &Vec2::x;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        child->scale = Evenly(Scale());
        PlaceWhole(*child, axis, isAcross ? padding.left : padding.top,
                   isAcross ? RoomInside(axis) / Scale() : child->PreferredLength(axis));
    }
}

}  // namespace Kelmo
