#include "ui/layout/two_columns.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(TwoColumns,
    extends<LayoutGroup>(), property<&T::paddingWhenWide, &T::spacing, &T::rightOneFirst, &T::partWidth, &T::still>())
DESCRIBE(OnWideScreen,
    part<&T::wide, &T::Place::anchors>("anchors"),
    part<&T::wide, &T::Place::pivot>("pivot"),
    part<&T::wide, &T::Place::position>("position"),
    part<&T::wide, &T::Place::size>("size"),
    part<&T::wide, &T::Place::height>("height"),
    part<&T::wide, &T::Place::minimum>("minimum"),
    part<&T::wide, &T::Place::preferred>("preferred"),
    part<&T::wide, &T::Place::flexible>("flexible"),
    part<&T::wide, &T::Place::scale>("scale"),
    part<&T::wide, &T::Place::spacing>("spacing"),
    part<&T::wide, &T::Place::cell>("cell"),
    part<&T::wide, &T::Place::padding>("padding"),
    property<&T::fromHeight, &T::belowHeight, &T::fillsFrame, &T::column>())

// ---- two columns ----

std::vector<Ref<Node>> TwoColumns::Parts() const {
    std::vector<Ref<Node>> parts;
    for (const Ref<Node>& child : node->Children())
        if (child->TakesPartInLayout()) parts.push_back(child);
    if (rightOneFirst && !WideScreen::Is(*node)) std::ranges::reverse(parts);
    return parts;
}

const Edges& TwoColumns::Margins() const {
    return paddingWhenWide.left >= 0 && WideScreen::Is(*node) ? paddingWhenWide : padding;
}

float TwoColumns::Room(Axis axis) const {
    return node->rect.Size().*axis - Margins().Min().*axis - Margins().Max().*axis;
}

float TwoColumns::ColumnWidth() const { return (Room(&Vec2::x) - WideScreen::gap) / 2; }

static constexpr float phone = 1008;  // what a part has there

float TwoColumns::Scale() const {
    return partWidth > 0 && WideScreen::Is(*node) ? ColumnWidth() / partWidth : 1;
}

float TwoColumns::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return 0;  // they take the width that there is
    const std::vector<Ref<Node>> parts = Parts();
    float tallest = 0, sum = 0;
    for (const Ref<Node>& part : parts) {
        const float length = part->PreferredLength(axis);
        if (part != still) tallest = std::max(tallest, length);
        if (length > 0) sum += sum > 0 ? spacing + length : length;
    }
    return Margins().top + Margins().bottom + (WideScreen::Is(*node) ? tallest * Scale() : sum);
}

void TwoColumns::PlaceChildren(Axis axis) {
    for (const Ref<Node>& part : Parts()) part->scale = Evenly(Scale());
    if (!WideScreen::Is(*node)) return PlaceBelowEachOther(axis);
    if (axis == &Vec2::x) return PlaceAcross(Parts());
    for (const Ref<Node>& part : Parts()) PlaceDown(*part);
}

void TwoColumns::PlaceBelowEachOther(Axis axis) const {
    float top = Margins().top;
    for (const Ref<Node>& part : Parts()) {
        if (axis == &Vec2::x) {
            part->Place(axis, Margins().left, Room(axis));
        } else {
            const float length = part->PreferredLength(axis);
            part->Place(axis, top, length);
            if (length > 0) top += length + spacing;
        }
    }
}

void TwoColumns::PlaceAcross(const std::vector<Ref<Node>>& parts) const {
    const float width = ColumnWidth(), length = width / Scale();
    float left = Margins().left + (parts.size() == 1 ? (Room(&Vec2::x) - width) / 2 : 0);
    for (const Ref<Node>& part : parts) {
        part->Place(&Vec2::x, left + (width - length) * part->pivot.x, length);
        left += width + WideScreen::gap;
    }
}

void TwoColumns::PlaceDown(Node& part) const {
    const bool stays = still && &part == still.Get();
    const float view = node->Parent()->rect.Size().y - Margins().top - Margins().bottom;
    const float room = stays ? view : Room(&Vec2::y);
    const bool fills = stays || part.FlexibleLength(&Vec2::y) > 0;
    const float top = Margins().top + (stays ? node->position.y : 0);  // which is how far it has been scrolled
    const float length = fills ? room / Scale() : part.PreferredLength(&Vec2::y);
    part.Place(&Vec2::y, top + length * (Scale() - 1) * (1 - part.pivot.y), length);
}

// ---- other places ----

OnWideScreen::Place OnWideScreen::Place::Of(const Node& node) {
    Place place{node.anchors,   node.pivot,    node.position, node.size,   node.minimum,
                node.preferred, node.flexible, node.size.y,   node.scale.x};
    if (const Ref<LayoutGroup> group = node.Get<LayoutGroup>()) place.padding = group->padding;
    if (const Ref<RowOrColumn> line = node.Get<RowOrColumn>()) place.spacing = {line->spacing, line->spacing};
    if (const Ref<Grid> grid = node.Get<Grid>()) place.spacing = grid->spacing, place.cell = grid->cell;
    return place;
}

void OnWideScreen::Place::GiveTo(Node& node, const Place& named) const {
    const auto give = [](Vec2 mark, Vec2 from, Vec2& to) {
        if (!std::isnan(mark.x)) to = from;
    };
    give(named.anchors.min, anchors.min, node.anchors.min);
    give(named.anchors.max, anchors.max, node.anchors.max);
    give(named.pivot, pivot, node.pivot);
    give(named.position, position, node.position);
    give(named.size, size, node.size);
    give(named.minimum, minimum, node.minimum);
    give(named.preferred, preferred, node.preferred);
    give(named.flexible, flexible, node.flexible);
    if (!std::isnan(named.height)) node.size.y = height;
    if (!std::isnan(named.scale)) node.scale = Evenly(scale);
    if (!std::isnan(named.padding.left)) node.Get<LayoutGroup>()->padding = padding;
    if (std::isnan(named.spacing.x) && std::isnan(named.cell.x)) return;
    if (const Ref<RowOrColumn> line = node.Get<RowOrColumn>()) line->spacing = spacing.x;
    if (const Ref<Grid> grid = node.Get<Grid>()) {
        give(named.spacing, spacing, grid->spacing);
        give(named.cell, cell, grid->cell);
    }
}

// What filling the frame or a column changes is given back, too; all else is up to the layout around the node.
OnWideScreen::Place OnWideScreen::Changed() const {
    Place changed = wide;
    if (fillsFrame || column != Side::None) {
        changed.anchors = {{}, {}};
        changed.size = changed.position = {};
        changed.scale = 1;
    }
    return changed;
}

// Before heights are measured, so that they are right in the same frame.
void OnWideScreen::FitNode(Axis axis) {
    if (axis != &Vec2::x) return;
    const float height = node->stage.screen.CanvasSize().y;
    if ((WideScreen::Is(*node) && height >= fromHeight && height < belowHeight) != isWide) {
        isWide = !isWide;
        if (isWide) otherwise = Place::Of(*node);
        isWide ? wide.GiveTo(*node, wide) : otherwise.GiveTo(*node, Changed());
    }
    if (isWide && fillsFrame) FillFrame();
    if (isWide && column != Side::None) FillColumn();
}

void OnWideScreen::FillFrame() const {
    constexpr float margin = 36;
    const float canvas = node->stage.screen.CanvasSize().x, room = node->Parent()->RealSize().x;  // which may be scaled
    node->anchors.min.x = node->anchors.max.x = 0.5f;
    node->size.x = (WideScreen::FrameWidth(canvas) + 2 * margin) * room / canvas;
}

void OnWideScreen::FillColumn() const {
    const float width = WideScreen::ColumnWidth(node->stage.screen.CanvasSize().x), scale = width / phone;
    const float middle = (width + WideScreen::gap) / 2;
    node->scale = Evenly(std::isnan(wide.scale) ? scale : wide.scale * scale);
    const Vec2 aside = std::isnan(wide.position.x) ? Vec2{} : wide.position;
    node->position = Vec2{column == Side::Left ? -middle : middle, 0} + aside * scale;
}

}  // namespace Kelmo
