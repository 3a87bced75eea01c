#include "ui/scroll/rows_in_sight.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

DESCRIBE(RowsInSight, property<&T::itemTemplate>("template"), property<&T::rowHeight, &T::spacing>())

static constexpr float rowsAhead = 3;  // of the view, so that their pictures are there in time

float RowsInSight::PreferredLength(Axis axis) const {
    if (axis == &Vec2::x) return -1;
    return std::max(0.0f, static_cast<float>(count) * (rowHeight + spacing) - spacing);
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
        return static_cast<std::size_t>(std::clamp((top - y) / pitch + more, 0.0f, static_cast<float>(count)));
    };
    return {indexAt(view.max.y, -rowsAhead), indexAt(view.min.y, rowsAhead + 1)};
}

void RowsInSight::Follow() {
    const auto [first, end] = RangeInSight();
    std::erase_if(rows, [&](const auto& entry) {
        if (entry.first >= first && entry.first < end) return false;
        entry.second->SetActive(false);
        spare.push_back(entry.second);
        return true;
    });
    for (std::size_t index = first; index < end; ++index) {
        if (rows.contains(index)) continue;
        Node& row = *(rows[index] = TakeRow());
        row.position.y = -static_cast<float>(index) * (rowHeight + spacing) - rowHeight / 2;
        fill(row, index);
        row.SetActive(true);
    }
}

Ref<Node> RowsInSight::TakeRow() {
    if (!spare.empty()) {
        const Ref<Node> row = spare.back();
        spare.pop_back();
        return row;
    }
    const Ref<Node> row = node->stage.templates.Instantiate(itemTemplate, *node);
    row->anchors = {{0, 1}, {1, 1}};
    row->size = {0, rowHeight};
    return row;
}

}  // namespace Kelmo
