// The correction of a sentence, which leaves the child time to read it.
#pragma once

#include "core/timeline_manager.h"
#include "questions/drag/feedback_manager.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::Mission {

class FillInBlanksFeedbackManager : public FeedbackManager {
    DESCRIBED
    void ScheduleReplay() override;
    void ScheduleEnd(bool isAnsweredCorrect) override;
    bool MayStayWithoutSuccessor(const DragItemModel& chip) const override {
        return model->IsPossibleCorrectAnswer(chip);
    }
    ITimelineManager::Callback WhileCorrecting(ITimelineManager::Callback);

    Ref<ITimelineManager> timeline;
    Ref<ScrollRectPro> scrollView;
};

}  // namespace Kelmo::App::Mission
