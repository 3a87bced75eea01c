#include "home/shell/navigation_tabs.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(NavigationTabs,
    inject<&T::users, &T::grantedTabs>(),
    property<&T::tabItems, &T::toggleGroup>(),
    child<&T::buttons>(),
    on<&T::ApplyModel>(NavigationTabsSignals::cmd_tabs_refresh),
    on<&T::UserUpdated>(UserSignals::cmd_AvatarChange),
    on<&T::SelectShopTab>(NavigationTabsSignals::cmd_tab_select_tab))

void NavigationTabs::ApplyModel(const Ref<StudentTabsModel>& granted) {
    ForgetTabs();
    const std::vector<Ref<TabItemModel>> items = ItemsOf(*granted);
    buttons->Ensure(items.size());
    int selected = -1;
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (items[i] == currentTab) selected = static_cast<int>(i);
        const auto button = buttons->Resolve<NavigationButtonTab>(i, items[i]->name);
        tabs[items[i]->name] = button;
        ApplyTo(*button, items[i]);
    }
    toggleGroup->SetSelectedIndex(toggleGroup->SelectedIndex() < 0 ? 0 : selected);
}

std::vector<Ref<TabItemModel>> NavigationTabs::ItemsOf(const StudentTabsModel& granted) const {
    std::vector<Ref<TabItemModel>> items;
    for (const std::string& name : granted.tabs) {
        if (const Ref<TabItemModel> item = tabItems->NameToModel(name))
            items.push_back(item);
        else
            logger->Error("Tab \"{0}\" not found", name);
    }
    return items;
}

void NavigationTabs::ApplyTo(NavigationButtonTab& button, const Ref<TabItemModel>& item) {
    const auto open = [this, item](bool on) {
        if (!on) return;
        currentTab = item;
        bus->Publish(NavigationTabsSignals::cmd_tab_selected, item);
    };
    button.ApplyModel({item->image, item->sprite, toggleGroup, open}, item);
}

void NavigationTabs::ForgetTabs() {
    for (const auto& [name, tab] : tabs) tab->UnregisterToggleGroup();
    tabs.clear();
}

bool NavigationTabs::IsLeftOf(const TabItemModel& tab, const TabItemModel& other) const {
    const auto placeOf = [&](const TabItemModel& item) { return std::ranges::find(grantedTabs->tabs, item.name); };
    return placeOf(tab) < placeOf(other);
}

Ref<NavigationButtonTab> NavigationTabs::TabOf(std::string_view name) const {
    const auto found = tabs.find(name);
    return found == tabs.end() ? nullptr : found->second;
}

void NavigationTabs::SelectShopTab(const std::string& name) {
    currentTab = tabItems->NameToModel(name);
    ApplyModel(grantedTabs);
}

void NavigationTabs::UserUpdated(const Ref<BaseUser>& user) {
    if (!user) return;
    users->PrepareAvatar(user, Guarded(*this, [this, user] { ChangeProfileIcon(user->avatar); }));
}

void NavigationTabs::ChangeProfileIcon(const Ref<Sprite>& avatar) {
    const Ref<TabItemModel> item = tabItems->NameToModel(TabItemModelSet::PROFILE);
    if (!item) return;
    item->sprite = avatar;
    if (const Ref<NavigationButtonTab> button = TabOf(TabItemModelSet::PROFILE)) ApplyTo(*button, item);
}

}  // namespace Kelmo
