#include "questions/video/video_manager_select_small_ui.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(VideoManagerSelectSmallUI,
    property<&T::playImageLayoutElement, &T::bottomContainerLayoutElement>(),
    property<&T::fullScreenBottomContainerLayoutElement, &T::handleContainerRect>(),
    property<&T::defaultSize, &T::smallSize, &T::defaultPlaySize, &T::smallPlaySize>(),
    property<&T::defaultHandleContainerSize, &T::smallHandleContainerSize>())

void VideoManagerSelectSmallUI::SetSmallSize(bool isSmall, bool isFullScreen) {
    if (!isSmall) return;
    const float play = isFullScreen ? defaultPlaySize : smallPlaySize;
    const float bar = isFullScreen ? defaultSize : smallSize;
    const Vec2 inset = isFullScreen ? defaultHandleContainerSize : smallHandleContainerSize;
    playImageLayoutElement->preferred = {play, play};
    bottomContainerLayoutElement->preferred.y = bar;
    fullScreenBottomContainerLayoutElement->minimum.x = fullScreenBottomContainerLayoutElement->preferred.x = bar;
    handleContainerRect->position = {};
    handleContainerRect->size = inset * -2;
}

}  // namespace Kelmo
