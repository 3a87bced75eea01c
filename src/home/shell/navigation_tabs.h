// The row of tabs at the foot of the child's screens.
#pragma once

#include "account/users/user_manager.h"
#include "core/builders/list_builder.h"
#include "home/shell/navigation_button_tab.h"
#include "home/shell/student_tabs_model.h"

namespace Kelmo {

class NavigationTabs : public BehaviourV2 {
    DESCRIBED
public:
    // Opens the first one as long as none is open; it publishes which one that is, as each later one does.
    void ApplyModel(const Ref<StudentTabsModel>&);

    void OpenFirst() { buttons->Resolve<NavigationButtonTab>(0)->Open(); }

    bool IsLeftOf(const TabItemModel& tab, const TabItemModel& other) const;
    Ref<NavigationButtonTab> ShopTab() const { return TabOf(TabItemModelSet::SHOP); }
    Ref<NavigationButtonTab> LibraryTab() const { return TabOf(TabItemModelSet::LIBRARY); }

private:
    void AfterAwake() override { ChangeProfileIcon(nullptr); }  // that of the child before
    void OnEnabled() override { UserUpdated(users->LoggedinUser()); }
    void UserUpdated(const Ref<BaseUser>&);
    void ChangeProfileIcon(const Ref<Sprite>&);  // on the tab of the profile
    void SelectShopTab(const std::string& name);

    std::vector<Ref<TabItemModel>> ItemsOf(const StudentTabsModel&) const;
    void ApplyTo(NavigationButtonTab&, const Ref<TabItemModel>&);
    void ForgetTabs();
    Ref<NavigationButtonTab> TabOf(std::string_view name) const;  // null when the child has no such tab

    Ref<IUserManager> users;
    Ref<StudentTabsModel> grantedTabs;
    Ref<TabItemModelSet> tabItems;
    Ref<ListBuilder> buttons;
    Ref<KelmoToggleGroup> toggleGroup;
    Ref<TabItemModel> currentTab;
    std::map<std::string, Ref<NavigationButtonTab>, std::less<>> tabs;  // by their names
};

}  // namespace Kelmo
