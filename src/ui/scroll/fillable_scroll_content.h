// Stretches one element of a content until that is at least as high as the view.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class FillableScrollContent : public BehaviourV2 {
    DESCRIBED
public:
    void AdjustContent(std::function<void()> callback);

private:
    Routine Adjust(std::function<void()> callback);

    Ref<ScrollRectPro> scrollRect;
    Ref<RowOrColumn> layoutGroup;
    Ref<Node> fillableElement;
    int framesWait = 0;  // until the content is there
    Ref<RoutineJob> adjustContent;
};

}  // namespace Kelmo
