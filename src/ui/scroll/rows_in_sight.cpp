#include "ui/scroll/rows_in_sight.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

DESCRIBE(RowsInSight, property<&T::itemTemplate>("template"), property<&T::rowHeight, &T::spacing, &T::columns>())

static constexpr float rowsAhead = 3;  // of the view, so that their pictures are there in time

float RowsInSight::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return -1;
    const float high = std::ceil(static_cast<float>(count) / columns);
    return std::max(0.0f, high * (rowHeight + spacing) - spacing);
}

void RowsInSight::Reset(std::size_t rowCount, Filler filler) {
    count = rowCount;
    fill = std::move(filler);
    Refresh();
    Follow();
}

void RowsInSight::Refresh() {
    for (const auto& [index, row] : rows)
        if (index < count) fill(*row, index);
}

std::pair<std::size_t, std::size_t> RowsInSight::RangeInSight() const {
    const Ref<ScrollRectPro> scroll = node->GetAbove<ScrollRectPro>();
    if (!scroll) return {0, count};
    const Node& viewport = scroll->Viewport();
    const Rect view = viewport.ToStage().BoundsOf(viewport.rect);
    const float top = (node->ToStage() * node->rect.max).y;
    const float pitch = top - (node->ToStage() * (node->rect.max - Vec2{0, rowHeight + spacing})).y;  // on the stage
    if (!(pitch > 0)) return {0, 0};
    const auto indexAt = [&](float y, float more) {
        const float rows = std::floor((top - y) / pitch + more) * columns;
        return static_cast<std::size_t>(std::clamp(rows, 0.0f, static_cast<float>(count)));
    };
    return {indexAt(view.max.y, -rowsAhead), indexAt(view.min.y, rowsAhead + 1)};
}

void RowsInSight::Follow() {
    const auto [first, end] = RangeInSight();
    const Vec3 now{rowHeight, spacing, columns};
    const bool haveMoved = std::exchange(placedFor, now) != now;
    std::erase_if(rows, [&](const auto& entry) {
        if (!haveMoved && entry.first >= first && entry.first < end) return false;
        entry.second->SetActive(false);
        spare.push_back(entry.second);
        return true;
    });
    for (std::size_t index = first; index < end; ++index) {
        if (rows.contains(index)) continue;
        Node& row = *(rows[index] = TakeRow());
        Place(row, index);
        fill(row, index);
        row.SetActive(true);
    }
}

void RowsInSight::Place(Node& row, std::size_t index) const {
    const float before = std::floor(static_cast<float>(index) / columns);  // rows
    const float column = static_cast<float>(index) - before * columns;
    const float gap = WideScreen::gap * (columns - 1) / columns;
    row.anchors = {{column / columns, 1}, {(column + 1) / columns, 1}};
    row.size = {-gap, rowHeight};
    row.position = {gap * (column - (columns - 1) / 2), -before * (rowHeight + spacing) - rowHeight / 2};
}

Ref<Node> RowsInSight::TakeRow() {
    if (!spare.empty()) {
        const Ref<Node> row = spare.back();
        spare.pop_back();
        return row;
    }
    return node->stage.templates.Instantiate(itemTemplate, *node);
}

}  // namespace Kelmo
