#include "junior/common/frame_layout.h"
#include "engine/scene/setting.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

DESCRIBE(FrameLayoutElement, property<&T::bounds>())
DESCRIBE(FrameLayoutGroup,
    property<&T::spacing, &T::lineAlignment, &T::layoutOnEnable>(),
    property<&T::frameEdges>("frames"))

static float Vec3::* ComponentOf(LayoutAxis axis) {
    constexpr float Vec3::* components[] = {&Vec3::x, &Vec3::y, &Vec3::z};
    return components[static_cast<int>(axis)];
}

LayoutBox LayoutBox::Flat(Rect area) {
    return {{area.Centre().x, area.Centre().y, 0}, {area.Size().x / 2, area.Size().y / 2, 0}};
}

void FrameLayoutGroup::OnCreated() {
    const std::vector<float>& edges = frameEdges;
    for (std::size_t at = 0; at + 3 < edges.size(); at += 4)
        frames.push_back(LayoutBox::Flat({{edges[at], edges[at + 1]}, {edges[at + 2], edges[at + 3]}}));
}

void FrameLayoutGroup::OnEnabled() {
    if (layoutOnEnable) LayoutChildren();
}

void FrameLayoutGroup::LayoutChildren() {
    const auto elements = node->GetAllBelow<IFrameLayoutElement>();
    std::vector<LayoutBox> boxes;
    for (const auto& element : elements) boxes.push_back(element->GetBounds());

    std::span<LayoutBox> waiting = boxes;
    for (const LayoutBox& frame : frames) waiting = waiting.subspan(FillFrame(frame, waiting));
    if (!waiting.empty()) Log().Warning("Unable to layout all elements in group! {0}", node->name);
    PositionLayoutElementsToBounds(elements, boxes);
}

// Rows hang from the top. A box that is wider than the frame ends it, like one for which no height is left.
std::size_t FrameLayoutGroup::FillFrame(const LayoutBox& frame, std::span<LayoutBox> boxes) const {
    using enum LayoutAxis;
    constexpr float slack = 1e-4f;  // for boxes that fit exactly
    Vec3 corner = GetFrameOrigin(frame, X, Y);
    float lowest = corner.y;
    std::size_t rowStart = 0, taken = 0;
    while (taken < boxes.size()) {
        LayoutBox box{GetFrameOriginCursor(corner, boxes[taken], X, Y), boxes[taken].extents};
        if (taken > rowStart) box.center.y = boxes[rowStart].center.y;
        if (box.Min().y < frame.Min().y - slack) break;
        if (box.Max().x <= frame.Max().x + slack) {
            boxes[taken++] = box;
            lowest = std::min(lowest, box.Min().y);
            corner.x = box.Max().x + spacing.x;
            continue;
        }
        if (taken == rowStart) break;
        ApplyRowAlignment(lineAlignment, boxes.subspan(rowStart, taken - rowStart), X, frame);
        rowStart = taken;
        corner = {frame.Min().x, lowest - spacing.y, 0};
    }
    ApplyRowAlignment(lineAlignment, boxes.subspan(rowStart, taken - rowStart), X, frame);
    return taken;
}

Vec3 FrameLayoutGroup::GetFrameOrigin(const LayoutBox& frame, LayoutAxis axis, LayoutAxis secondaryAxis) {
    const auto along = ComponentOf(axis), across = ComponentOf(secondaryAxis);
    Vec3 origin;
    origin.*along = frame.Min().*along;
    origin.*across = frame.Max().*across;
    return origin;
}

Vec3 FrameLayoutGroup::GetFrameOriginCursor(Vec3 origin, const LayoutBox& startBounds, LayoutAxis axis,
                                            LayoutAxis secondaryAxis) {
    const auto along = ComponentOf(axis), across = ComponentOf(secondaryAxis);
    origin.*along += startBounds.extents.*along;
    origin.*across -= startBounds.extents.*across;
    return origin;
}

void FrameLayoutGroup::ApplyRowAlignment(LayoutAlignment alignment, std::span<LayoutBox> row, LayoutAxis axis,
                                         const LayoutBox& frame) {
    if (row.empty()) return;
    const auto along = ComponentOf(axis);
    const float toStart = (frame.Min() - row.front().Min()).*along, toEnd = (frame.Max() - row.back().Max()).*along;
    const float offset = std::lerp(toStart, toEnd, static_cast<float>(alignment) / 2);
    for (LayoutBox& box : row) box.center.*along += offset;
}

void FrameLayoutGroup::PositionLayoutElementsToBounds(std::span<const Ref<IFrameLayoutElement>> elements,
                                                      std::span<const LayoutBox> boxes) const {
    for (std::size_t i = 0; i < elements.size(); ++i)
        elements[i]->Placement().SetStagePosition(node->ToStage() * boxes[i].center);
}

}  // namespace Kelmo::Junior
