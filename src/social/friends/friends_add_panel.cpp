#include "social/friends/friends_add_panel.h"
#include "core/signals/navigation_tabs_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "social/friends/friends_signal.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(FriendsAddPanel,
    inject<&T::babel>(),
    child<&T::txt>(), child<&T::searchButton>("SearchButton"),
    on<&T::ChangeToFriendsTab>(FriendsSignal::cmd_Friends_navigate))

void FriendsAddPanel::OnEnabled() {
    searchButton->ApplyModel(ButtonFor(babel->GetText("Search"), FriendsSignal::cmd_Friends_navigate));
}

void FriendsAddPanel::ChangeToFriendsTab() { OpenTab(bus, "friends"); }

void OpenTab(Ref<Bus> bus, const std::string& tab) {
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string("OrvantaHome"));
    bus->Publish(NavigationTabsSignals::cmd_tab_select_tab, tab);
}

}  // namespace Kelmo
