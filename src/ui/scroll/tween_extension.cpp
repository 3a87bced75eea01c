/*
 * Builds tweens for values that have to be read and written through methods. The scroll position
 * goes through its getter and setter, while the four edges share TweenOffset, which picks one
 * corner and one axis of the node's offsets.
 */
#include "ui/scroll/tween_extension.h"

namespace Kelmo::App::UI::TweenExtension {

Tween TweenVerticalNormalizedPos(ScrollRectPro& scroll, float end, float duration, bool snapping) {
    return Change<&ScrollRectPro::VerticalNormalizedPosition, &ScrollRectPro::SetVerticalNormalizedPosition>(
        scroll, duration, ease::OutQuad, [=](float start, float progress) {
            const float value = Between(start, end, progress);
            // Going from 1 to 0, an eased progress of 0.4 gives 0.6, shown as 1 with snapping, and
            // 0.6 gives 0.4, shown as 0.
            return snapping ? std::nearbyint(value) : value;
        });
}

static Tween TweenOffset(Node& node, Vec2 Rect::*corner, Axis axis, float target, float duration) {
    // The start is read at the first step, not when the tween is built, so a tween late in a
    // sequence begins where earlier ones left the edge. The weak reference lets the node go away
    // meanwhile.
    auto apply = [=, node = Weak<Node>(node), start = std::optional<float>()](float progress) mutable {
        if (!node.Get()) return;
        // Reading all offsets anew at each step keeps changes that others make to the remaining
        // edges.
        Rect offsets = node.Get()->Offsets();
        if (!start) start = offsets.*corner.*axis;
        offsets.*corner.*axis = Between(*start, target, progress);
        node.Get()->SetOffsets(offsets);
    };
    return {duration, std::move(apply)};
}

Tween TweenLeft(Node& node, float target, float duration) {
    return TweenOffset(node, &Rect::min, &Vec2::x, target, duration);
}
Tween TweenRight(Node& node, float target, float duration) {
    return TweenOffset(node, &Rect::max, &Vec2::x, target, duration);
}
Tween TweenTop(Node& node, float target, float duration) {
    return TweenOffset(node, &Rect::max, &Vec2::y, target, duration);
}
Tween TweenBottom(Node& node, float target, float duration) {
    return TweenOffset(node, &Rect::min, &Vec2::y, target, duration);
}

}  // namespace Kelmo::App::UI::TweenExtension
