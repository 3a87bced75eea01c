// The screens of the workflows: a stack of screen builders for each tab of the student's home. Who takes the ownership
// decides what "back" does. Screens of routes are not here; see screen_router.h.
#pragma once

#include "core/builders/screen_builder.h"
#include "core/bus.h"
#include "core/laizy.h"
#include "net/hud/screen_hud.h"

namespace Kelmo {

class NavigationStackV2 : public Object {
    DESCRIBED
public:
    static constexpr const char* DEFAULT_TAB = "home";

    explicit NavigationStackV2(const Ref<Bus>&);
    ~NavigationStackV2() override;

    // The screen is neither built nor moved in: the caller does that. `tabName` becomes the selected tab of the bar.
    Ref<ScreenBuilder> Push(const Ref<ScreenBuilder>&, const std::string& tabName);
    Ref<ScreenBuilder> Push(const Ref<ScreenBuilder>& builder) { return Push(builder, currentTabUIName); }
    Ref<ScreenBuilder> ShowModal(const Ref<ScreenBuilder>&);
    Ref<ScreenBuilder> HideModal();

    // 0 is the top, -1 the one below it. Both give null when there is none.
    Ref<ScreenBuilder> Pop(int stackIndex = 0);
    Ref<ScreenBuilder> Peek(int stackIndex = 0) const;
    NavigationStackV2& Clear();
    void DestroyExceptRoot();  // the top becomes the root

    void RegisterTab(const std::string& name, const Ref<ScreenBuilder>&);
    void UnRegisterTab(const std::string& name, bool unregisterDefault = false);
    bool HasTab(const std::string& name) const;
    void ResetTab(const std::string& tabName);
    void ChangeTab(const std::string& tabName);

    void WhenBack();
    void TakeOwnership(Object& owner, std::function<void()> onBackCallback);
    void ReleaseOwnership(const Object& owner);
    void SetSkip(bool skip) { skipBack = skip; }

    std::size_t Count() const { return Stack().size(); }
    std::string ScreenName() const;
    std::string Path() const;
    const std::string& CurrentTabName() const { return currentTabName; }

private:
    struct NavigationStackItem {
        std::string previouslySelectedTab;
        Ref<ScreenBuilder> screen;
    };
    struct OwnerItem {
        Weak<Object> owner;
        std::function<void()> onBackCallback;
    };
    using Items = std::vector<NavigationStackItem>;

    Items& Stack() { return tabs[currentTabName]; }
    const Items& Stack() const { return tabs.at(currentTabName); }
    void SelectInBar(const std::string& tabName);
    void Layer(ScreenBuilder&) const;
    void ReturnToRoot();
    void LeaveTab(const std::string& next);
    void PrintStack() const;

    SmartLogger& logger = SmartLogger::GetLogger<NavigationStackV2>();
    const Ref<Bus> bus;
    Laizy<ScreenHUD> screenHUD;
    std::map<std::string, Items> tabs{{DEFAULT_TAB, {}}};  // the root first
    std::string currentTabName = DEFAULT_TAB;
    std::string currentTabUIName = DEFAULT_TAB;  // selected in the bar; a screen may belong to another tab
    std::vector<OwnerItem> owners;
    bool skipBack = false;
};

}  // namespace Kelmo
