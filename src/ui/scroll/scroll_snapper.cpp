#include "ui/scroll/scroll_snapper.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::UI {

static Vec2 PlaceIn(const Node& content, const Node& target) {
    return (content.ToStage().Inverse() * target.StagePosition()).Flat();
}

float ScrollSnapper::GetYOffsetOfContent(ScrollRectPro& scroll, Node& content, Node& target, float offset) {
    scroll.node->stage.LayOut();
    const float view = scroll.node->RealSize().y;
    const float above = target.RealSize().y * (1 - target.pivot.y);
    const float place = PlaceIn(content, target).y;
    if (view > above + std::abs(place) + offset) return std::max(0.0f, -place - above - offset);
    return std::min(content.RealSize().y - view, offset - (view + place - above));
}

float ScrollSnapper::GetXOffsetOfContent(ScrollRectPro& scroll, Node& content, Node& target, float offset) {
    scroll.node->stage.LayOut();
    const float view = scroll.node->RealSize().x;
    const float beside = target.RealSize().x * (1 - target.pivot.x);
    const float place = PlaceIn(content, target).x;
    if (view > std::abs(place)) {
        const float way = -place - beside;
        return way > offset ? way - offset : way;
    }
    const float way = view + place - beside;
    return content.RealSize().x - view > offset - way ? offset - way : -way;
}

void ScrollSnapper::SnapToVertical(ScrollRectPro& scroll, Node& content, Node& target, float offset) {
    if (const float y = GetYOffsetOfContent(scroll, content, target, offset); y > 0) content.position = {0, y};
}

void ScrollSnapper::SnapToHorizontal(ScrollRectPro& scroll, Node& content, Node& target, float offset) {
    if (const float x = GetXOffsetOfContent(scroll, content, target, offset); x > 0) content.position = {x, 0};
}

void ScrollSnapper::SnapToHorizontalVertical(ScrollRectPro& scroll, Node& content, Node& target, float xoffset,
                                             float yoffset) {
    const Vec2 place{GetXOffsetOfContent(scroll, content, target, xoffset),
                     GetYOffsetOfContent(scroll, content, target, yoffset)};
    if (place.x > 0 && place.y > 0) content.position = place;
}

}  // namespace Kelmo::App::UI
