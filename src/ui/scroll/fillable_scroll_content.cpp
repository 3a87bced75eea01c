#include "ui/scroll/fillable_scroll_content.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(FillableScrollContent, property<&T::scrollRect, &T::layoutGroup, &T::fillableElement, &T::framesWait>())

void FillableScrollContent::AdjustContent(std::function<void()> callback) {
    if (adjustContent) adjustContent->Stop();
    adjustContent = Start(Adjust(std::move(callback)));
}

Routine FillableScrollContent::Adjust(std::function<void()> callback) {
    if (framesWait > 0) co_await Frames(framesWait);
    const float rest = scrollRect->content->RealSize().y - fillableElement->PreferredLength(&Vec2::y);
    const float fill = std::max(0.0f, scrollRect->node->RealSize().y - rest - layoutGroup->spacing);
    fillableElement->preferred.y = fillableElement->minimum.y = fill;
    co_await NextFrame();
    layoutGroup->node->LayOut();
    if (callback) callback();
}

}  // namespace Kelmo
