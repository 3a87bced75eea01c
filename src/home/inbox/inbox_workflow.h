// Shows a child what has come for it.
#pragma once

#include "core/behaviour_v2.h"
#include "home/content/home_widgets.h"

namespace Kelmo {

class InboxWorkflow : public BehaviourV2 {
    DESCRIBED
    void WhenGoalRewardModalShow(const Ref<App::Mission::GoalModel>&);
};

}  // namespace Kelmo
