#include "home/workflow/student_tab_controller.h"
#include "core/signals/home_signals.h"
#include "core/signals/workflow_signals.h"
#include "navigation/route.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(StudentTabController,
    inject<&T::navStack, &T::urls>(),
    on<&T::WhenNavigationTabbed>(HomeSignals::cmd_navigation_tab))

void StudentTabController::SetNavigationFooterVisible(bool visible) {
    if (bus) bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, visible);
}

void StudentTabController::WhenNavigationTabbed(const std::string& name) {
    if (name == "home" && navStack->HasTab(name)) return navStack->ChangeTab(name);
    if (name != "shop") return;
    const auto route = Make<Route>("Shop", urls->shop);
    route->no_cache = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
