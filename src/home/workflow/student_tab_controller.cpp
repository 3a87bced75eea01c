/*
 * Looks a tab's name up in a table that AfterAwake fills, and opens it in one of two ways. A name
 * flagged as initialized goes to the navigation stack; the others run their callback, which
 * publishes a signal. A name outside the table is ignored.
 */
#include "home/workflow/student_tab_controller.h"
#include "core/signals/home_signals.h"
#include "core/signals/navigation_tabs_signals.h"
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

void StudentTabController::AfterAwake() {
    tabs["home"] = {.isInitialized = true};
    tabs["shop"] = {.initCallback = [this] { OpenShop(); }};
    // The name is captured by value, since the callback outlives the loop variable.
    for (const std::string name : {"friends", "activity", "profile"})
        tabs[name] = {.initCallback = [this, name] { bus->Publish(NavigationTabsSignals::cmd_tab_select_tab, name); }};
}

void StudentTabController::WhenNavigationTabbed(const std::string& name) {
    const auto tab = tabs.find(name);
    if (tab == tabs.end()) return;
    // An entry without the flag must carry a callback, as an empty std::function throws when it is
    // called.
    if (!tab->second.isInitialized) return tab->second.initCallback();
    if (navStack->HasTab(name)) navStack->ChangeTab(name);
}

void StudentTabController::OpenShop() {
    const auto route = Make<Route>("Shop", urls->shop);
    route->no_cache = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
