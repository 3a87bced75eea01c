#include "app/workflows/parent_workflow.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(ParentWorkflow,
    inject<&T::babel>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged))

void ParentWorkflow::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    if (user && user->IsParent()) bus->DelayedPublish(WorkflowSignals::cmd_TheApp_ParentWorkflow_Start);
}

void ParentWorkflow::OnWorkflowStart() {
    const auto leave = Make<ButtonModel>();
    leave->text = babel->GetText("Logout");
    leave->command = LoginSignals::cmd_Logout;
    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Good to see you!");
    modal->content = babel->GetText("There is nothing for parents in the app yet. Let your child log in and play!");
    modal->imageEnum = ImagesEnum::CoachPointing;
    modal->enableBackButton = false;
    modal->buttons = {leave};
    const Ref<Route> route = modal->AsRoute("parent_modal");
    route->clear_stack = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
