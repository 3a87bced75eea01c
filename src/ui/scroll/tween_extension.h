// Movements of layout values that are not fields of their own:
//
//     Animate().Append(TweenExtension::TweenTop(*panel, -120, 0.3f))
#pragma once

#include "engine/canvas/groups.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::UI::TweenExtension {

// To 0 at the lower end or 1 at the upper one. With snapping, only whole numbers are shown.
Tween TweenVerticalNormalizedPos(ScrollRectPro&, float end, float duration, bool snapping = false);

inline Tween TweenPreferredWidth(Node& node, float target, float duration) {
    return To<&Node::preferred, &Vec2::x>(node, target, duration);
}
inline Tween TweenMinWidth(Node& node, float target, float duration) {
    return To<&Node::minimum, &Vec2::x>(node, target, duration);
}
inline Tween TweenPreferredHeight(Node& node, float target, float duration) {
    return To<&Node::preferred, &Vec2::y>(node, target, duration);
}
inline Tween TweenMinHeight(Node& node, float target, float duration) {
    return To<&Node::minimum, &Vec2::y>(node, target, duration);
}

// The way of one edge from its anchor. The other three stay.
Tween TweenLeft(Node&, float target, float duration);
Tween TweenRight(Node&, float target, float duration);
Tween TweenTop(Node&, float target, float duration);
Tween TweenBottom(Node&, float target, float duration);

inline Tween TweenLeftPadding(RectMask& mask, float target, float duration) {
    return To<&RectMask::padding, &Edges::left>(mask, target, duration);
}
inline Tween TweenRightPadding(RectMask& mask, float target, float duration) {
    return To<&RectMask::padding, &Edges::right>(mask, target, duration);
}
inline Tween TweenTopPadding(RectMask& mask, float target, float duration) {
    return To<&RectMask::padding, &Edges::top>(mask, target, duration);
}
inline Tween TweenBottomPadding(RectMask& mask, float target, float duration) {
    return To<&RectMask::padding, &Edges::bottom>(mask, target, duration);
}

}  // namespace Kelmo::App::UI::TweenExtension

namespace Kelmo {
namespace TweenExtension = App::UI::TweenExtension;
}
