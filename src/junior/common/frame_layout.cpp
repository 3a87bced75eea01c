#include "junior/common/frame_layout.h"
#include "engine/scene/setting.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

DESCRIBE(FrameLayoutElement, property<&T::bounds>())
DESCRIBE(FrameLayoutGroup,
    property<&T::spacing, &T::lineAlignment, &T::layoutOnEnable>(),
    property<&T::frameEdges>("frames"))

void FrameLayoutGroup::OnCreated() {
    for (std::size_t at = 0; at + 3 < frameEdges.size(); at += 4)
        frames.push_back({{frameEdges[at], frameEdges[at + 1]}, {frameEdges[at + 2], frameEdges[at + 3]}});
}

void FrameLayoutGroup::OnEnabled() {
    if (layoutOnEnable) LayoutChildren();
}

void FrameLayoutGroup::LayoutChildren() {
    const auto elements = node->GetAllBelow<IFrameLayoutElement>();
    std::vector<Rect> boxes;
    for (const auto& element : elements) boxes.push_back(element->GetBounds());

    std::span<Rect> waiting = boxes;
    for (const Rect& frame : frames) waiting = waiting.subspan(FillFrame(frame, waiting));
    if (!waiting.empty()) Log().Warning("Unable to layout all elements in group! {0}", node->name);

    for (std::size_t i = 0; i < boxes.size(); ++i) {
        const Vec2 centre = boxes[i].Centre();
        elements[i]->Placement().SetStagePosition(node->ToStage() * Vec3{centre.x, centre.y, 0});
    }
}

// Rows hang from the top. A box that is wider than the frame ends it, like one for which no height is left.
std::size_t FrameLayoutGroup::FillFrame(Rect frame, std::span<Rect> boxes) const {
    constexpr float slack = 1e-4f;  // for boxes that fit exactly
    Vec2 corner{frame.min.x, frame.max.y};
    float lowest = frame.max.y;
    std::size_t rowStart = 0, taken = 0;
    while (taken < boxes.size()) {
        const Vec2 size = boxes[taken].Size();
        if (corner.y - size.y < frame.min.y - slack) break;
        if (corner.x + size.x > frame.max.x + slack) {
            if (taken == rowStart) break;
            ApplyRowAlignment(boxes.subspan(rowStart, taken - rowStart), frame);
            rowStart = taken;
            corner = {frame.min.x, lowest - spacing.y};
            continue;
        }
        // All of a row have their middles at the height of its first one's.
        const float middle = taken == rowStart ? corner.y - size.y / 2 : boxes[rowStart].Centre().y;
        boxes[taken++] = {{corner.x, middle - size.y / 2}, {corner.x + size.x, middle + size.y / 2}};
        lowest = std::min(lowest, middle - size.y / 2);
        corner.x += size.x + spacing.x;
    }
    ApplyRowAlignment(boxes.subspan(rowStart, taken - rowStart), frame);
    return taken;
}

void FrameLayoutGroup::ApplyRowAlignment(std::span<Rect> row, Rect frame) const {
    if (row.empty()) return;
    const float share = static_cast<float>(lineAlignment) / 2;
    const Vec2 offset{std::lerp(frame.min.x - row.front().min.x, frame.max.x - row.back().max.x, share), 0};
    for (Rect& box : row) box = box + Rect{offset, offset};
}

}  // namespace Kelmo::Junior
