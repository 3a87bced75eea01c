#include "home/inbox/inbox_workflow.h"
#include "home/inbox/goal_modal.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(InboxWorkflow, on<&T::WhenGoalRewardModalShow>("cmd://activity/goal-reward-modal/show"))

void InboxWorkflow::WhenGoalRewardModalShow(const Ref<App::Mission::GoalModel>& goal) {
    const auto model = Make<GoalModalModel>();
    model->goalModel = goal;
    const auto route = Make<Route>(GoalModalModel::Type);
    route->model = model;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
