#include "questions/blanks/blanks_feedback_manager.h"
#include "engine/scene/setting.h"
#include "questions/blanks/blanks_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksFeedbackManager, extends<FeedbackManager>(), inject<&T::timeline>(), property<&T::scrollView>())

void FillInBlanksFeedbackManager::ScheduleReplay() {
    scrollView->SetEnabled(false);
    timeline->Add(WhileCorrecting([this] { ScheduleAndFireMovement(); }), 30);
}

void FillInBlanksFeedbackManager::ScheduleEnd(bool isAnsweredCorrect) {
    const auto finish = [this] { bus->Publish(SignalsFillInTheBlanks::cmd_Feedback_Finished); };
    timeline->Append(WhileCorrecting(finish), isAnsweredCorrect ? 10 : 25);
}

// Nothing can be taken off the timeline, and by then the next question may be on the screen.
ITimelineManager::Callback FillInBlanksFeedbackManager::WhileCorrecting(ITimelineManager::Callback step) {
    return Guarded(*this, [this, corrected = model, step = std::move(step)] {
        if (model == corrected) step();
    });
}

}  // namespace Kelmo::App::Mission
