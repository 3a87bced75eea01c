// The controls of a film that is small, and of the same film when it fills the screen.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class VideoManagerSelectSmallUI : public BehaviourV2 {
    DESCRIBED
public:
    void SetSmallSize(bool isSmall, bool isFullScreen);

private:
    Ref<Node> playImageLayoutElement;
    Ref<Node> bottomContainerLayoutElement, fullScreenBottomContainerLayoutElement;
    Ref<Node> handleContainerRect;  // in which the handle slides; it fills its parent

    float defaultSize = 120, smallSize = 60;
    float defaultPlaySize = 240, smallPlaySize = 120;
    Vec2 defaultHandleContainerSize{48, 0}, smallHandleContainerSize{18, 0};
};

}  // namespace Kelmo
