#include "home/inbox/inbox_workflow.h"
#include "core/signals/home_signals.h"
#include "home/inbox/goal_modal.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(InboxWorkflow, on<&T::WhenGoalRewardModalShow>(HomeSignals::cmd_goal_reward_modal_show))

void InboxWorkflow::WhenGoalRewardModalShow(const Ref<App::Mission::GoalModel>& goal) {
    const auto model = Make<GoalModalModel>();
    model->goalModel = goal;
    const auto route = Make<Route>(GoalModalModel::Type);
    route->model = model;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
