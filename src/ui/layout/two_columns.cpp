/*
 * Places the parts of a page beside each other on wide screens and below each other elsewhere.
 * PlaceChildren writes Scale() to the parts first; lengths in their own units are multiplied by it
 * to get those of the page, and divided on the way back. FillFrame and FillColumn adapt their
 * nodes to wide screens and keep the former values in usual, to restore them once when the screen
 * is no longer wide.
 */
#include "ui/layout/two_columns.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(TwoColumns, extends<LayoutGroup>(), property<&T::spacing, &T::rightOneFirst, &T::partWidth, &T::still>())
DESCRIBE(FillFrame)
DESCRIBE(FillColumn, property<&T::side, &T::position>())

// ---- two columns ----

// Upright, a column may take its place, for which they have their usual size.
void TwoColumns::OnDisabled() {
    for (const Ref<Node>& part : Parts()) part->scale = Evenly(1);
}

std::vector<Ref<Node>> TwoColumns::Parts() const {
    std::vector<Ref<Node>> parts;
    for (const Ref<Node>& child : node->Children())
        if (child->TakesPartInLayout()) parts.push_back(child);
    if (rightOneFirst && !WideScreen::Is(*node)) std::ranges::reverse(parts);
    return parts;
}

float TwoColumns::View() const { return node->Parent()->rect.Size().y - padding.top - padding.bottom; }

bool TwoColumns::Stays(const Node& part) const {
    // The minimum is in the part's own units: 1000 at a scale of 0.8 needs a view of 800.
    return still && &part == still.Get() && part.MinimumLength(&Vec2::y) * Scale() <= View();
}

float TwoColumns::ColumnWidth() const { return (RoomInside(&Vec2::x) - WideScreen::gap) / 2; }

// A column of 1200 for parts made for 1000 gives 1.2. Without a partWidth, nothing is scaled.
float TwoColumns::Scale() const { return partWidth > 0 && WideScreen::Is(*node) ? ColumnWidth() / partWidth : 1; }

float TwoColumns::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return 0;  // they take the width that there is
    const std::vector<Ref<Node>> parts = Parts();
    float tallest = 0, sum = 0;
    for (const Ref<Node>& part : parts) {
        const float length = part->PreferredLength(axis);
        // The part that stays does not make the page longer, as it only fills the view.
        if (!Stays(*part)) tallest = std::max(tallest, length);
        // Parts without height get no gap, as in PlaceBelowEachOther: 300, 0 and 200 with a
        // spacing of 40 make 540.
        if (length > 0) sum += sum > 0 ? spacing + length : length;
    }
    return padding.top + padding.bottom + (WideScreen::Is(*node) ? tallest * Scale() : sum);
}

void TwoColumns::PlaceChildren(Axis axis) {
    // PlaceWhole reads the scale from the part, so it must be set before any placing.
    for (const Ref<Node>& part : Parts()) part->scale = Evenly(Scale());
    if (!WideScreen::Is(*node)) return PlaceBelowEachOther(axis);
    if (axis == &Vec2::x) return PlaceAcross(Parts());
    for (const Ref<Node>& part : Parts()) PlaceDown(*part);
}

void TwoColumns::PlaceBelowEachOther(Axis axis) const {
    float top = padding.top;
    for (const Ref<Node>& part : Parts()) {
        if (axis == &Vec2::x) {
            part->Place(axis, padding.left, RoomInside(axis));
        } else {
            const float length = part->PreferredLength(axis);
            part->Place(axis, top, length);
            if (length > 0) top += length + spacing;
        }
    }
}

void TwoColumns::PlaceAcross(const std::vector<Ref<Node>>& parts) const {
    const float width = ColumnWidth();
    float left = padding.left + (parts.size() == 1 ? (RoomInside(&Vec2::x) - width) / 2 : 0);
    for (const Ref<Node>& part : parts) {
        // The length is in the part's units: 1200 at a scale of 1.2 are the 1000 it was made for.
        PlaceWhole(*part, &Vec2::x, left, width / Scale());
        left += width + WideScreen::gap;
    }
}

void TwoColumns::PlaceDown(Node& part) const {
    const bool stays = Stays(part);
    const float room = stays ? View() : RoomInside(&Vec2::y);
    const bool fills = stays || part.FlexibleLength(&Vec2::y) > 0;
    const float top = padding.top + (stays ? node->position.y : 0);  // which is how far it has been scrolled
    const float length = fills ? room / Scale() : part.PreferredLength(&Vec2::y);
    PlaceWhole(part, &Vec2::y, top, length);
}

// ---- the frame and its columns ----

void FillFrame::FitNode(Axis axis) {
    if (axis != &Vec2::x) return;
    if (!WideScreen::Is(*node)) {
        if (usual) node->size.x = *std::exchange(usual, {});
        return;
    }
    constexpr float margin = 36;
    const float canvas = node->stage.screen.CanvasSize().x, room = node->Parent()->RealSize().x;  // which may be scaled
    // Remembered on the first pass only; later ones would find the width that was set below.
    if (!usual) usual = node->size.x;
    // From units of the canvas into those of the parent: a frame of 1800 on a canvas of 2000 gives
    // 1872 * 1000 / 2000 = 936 in a parent of 1000.
    node->SetLength(axis, (WideScreen::FrameWidth(canvas) + 2 * margin) * room / canvas);
}

void FillColumn::FitNode(Axis axis) {
    if (axis != &Vec2::x) return;
    if (!WideScreen::Is(*node)) {
        if (usual) std::tie(node->position, node->scale) = *std::exchange(usual, {});
        return;
    }
    if (!usual) usual = std::tuple(node->position, node->scale);
    constexpr float onPhone = 1008;
    // A column of 1260 gives a scale of 1.25, which turns a position of -336 into -420.
    const float width = WideScreen::ColumnWidth(node->stage.screen.CanvasSize().x), scale = width / onPhone;
    // The columns lie evenly around the middle with the gap between them, so each centre is half a
    // width and half a gap away.
    const float middle = (width + WideScreen::gap) / 2;
    node->scale = Evenly(scale);
    node->position = Vec2{side == Side::Left ? -middle : middle, 0} + position * scale;
}

}  // namespace Kelmo
