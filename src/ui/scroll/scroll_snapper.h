// Brings something inside a content into view, at once.
#pragma once

#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::UI {

class ScrollSnapper {
public:
    // Where the content would have to be. `offset` is room that is to be left free.
    static float GetYOffsetOfContent(ScrollRectPro&, Node& content, Node& target, float offset);
    static float GetXOffsetOfContent(ScrollRectPro&, Node& content, Node& target, float offset);

    static void SnapToVertical(ScrollRectPro&, Node& content, Node& target, float offset);
    static void SnapToHorizontal(ScrollRectPro&, Node& content, Node& target, float offset);
    static void SnapToHorizontalVertical(ScrollRectPro&, Node& content, Node& target, float xoffset, float yoffset);
};

}  // namespace Kelmo::App::UI
