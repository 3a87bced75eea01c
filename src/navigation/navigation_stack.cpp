#include "navigation/navigation_stack.h"
#include "core/signals/mission_signals.h"
#include "core/signals/navigation_tabs_signals.h"
#include "core/signals/transition_signals.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

DESCRIBE(NavigationStackV2,
    singleton(),
    constructor<T, Ref<Bus>>(),
    inject<&T::screenHUD>(),
    on<&T::WhenBack>(WorkflowSignals::cmd_Navigation_Back, MissionSignals::cmd_navigation_close),
    on<&T::SetSkip>(MissionSignals::cmd_navstack_skipBack))

// What the HUD writes in the log for the movements of this stack.
static constexpr const char* pushTransition = "5067f65ee7d2630aa015774273d15f16";
static constexpr const char* popTransition = "988745c0835a673ab968cc82b2b8f246";

NavigationStackV2::NavigationStackV2(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }

NavigationStackV2::~NavigationStackV2() { bus->UnRegister(*this); }

static std::string NameOf(const Ref<ScreenBuilder>& builder) { return builder ? builder->node->name : ""; }

// ---- screens ----

Ref<ScreenBuilder> NavigationStackV2::Push(const Ref<ScreenBuilder>& builder, const std::string& tabName) {
    const std::string previous = currentTabUIName;
    SelectInBar(tabName);
    Stack().push_back({previous, builder});
    screenHUD->BeginTransition(pushTransition);
    logger.Info("Push: {0}", NameOf(builder));
    PrintStack();
    Layer(*builder);
    return builder;
}

Ref<ScreenBuilder> NavigationStackV2::ShowModal(const Ref<ScreenBuilder>& builder) {
    Stack().push_back({currentTabUIName, builder});
    logger.Info("Push: {0}", NameOf(builder));
    PrintStack();
    builder->Build().TransitionInModal();
    Layer(*builder);
    return builder;
}

Ref<ScreenBuilder> NavigationStackV2::HideModal() {
    const Ref<ScreenBuilder> hidden = Pop();
    if (hidden) hidden->DeactivateScreen();
    bus->Publish(TransitionSignals::cmd_Screen_Transition_Out);
    return hidden;
}

Ref<ScreenBuilder> NavigationStackV2::Pop(int stackIndex) {
    Items& stack = Stack();
    const int at = static_cast<int>(stack.size()) - 1 + stackIndex;
    if (at < 0) return nullptr;
    const NavigationStackItem item = stack[at];
    stack.erase(stack.begin() + at);
    if (item.screen) item.screen->NotifyVisibility(false);
    if (const Ref<ScreenBuilder> shown = Peek(stackIndex)) shown->NotifyVisibility(true);
    logger.Info("Pop: {0}", NameOf(item.screen));
    PrintStack();
    screenHUD->BeginTransition(popTransition);
    SelectInBar(item.previouslySelectedTab);
    return item.screen;
}

Ref<ScreenBuilder> NavigationStackV2::Peek(int stackIndex) const {
    const int at = static_cast<int>(Count()) - 1 + stackIndex;
    return at < 0 ? nullptr : Stack()[at].screen;
}

NavigationStackV2& NavigationStackV2::Clear() {
    Stack().clear();
    return *this;
}

void NavigationStackV2::DestroyExceptRoot() {
    logger.Debug("DestroyExceptRoot");
    PrintStack();
    const Ref<ScreenBuilder> top = Peek();
    Items& stack = Stack();
    while (stack.size() >= 2) {
        if (stack.front().screen && stack.front().screen != top) stack.front().screen->DestroyScreen();
        stack.erase(stack.begin());
    }
    if (stack.size() == 1) logger.Info("DestroyExceptRoot: root {0}", NameOf(top));
}

std::string NavigationStackV2::ScreenName() const { return NameOf(Peek()); }

std::string NavigationStackV2::Path() const {
    std::string path;
    for (const NavigationStackItem& item : Stack()) path += (path.empty() ? "" : "/") + NameOf(item.screen);
    return path;
}

// Later screens lie nearer to the eye.
void NavigationStackV2::Layer(ScreenBuilder& builder) const {
    builder.node->position = {};
    builder.node->depth = -20.0f * static_cast<float>(Count() + 5);
}

void NavigationStackV2::PrintStack() const {
    if (!logger.IsDebugLevel()) return;
    logger.Debug("PrintStack: {0}", currentTabName);
    for (int i = 0; i < static_cast<int>(Count()); ++i) logger.Debug("Stack: {0}, {1}", -i, NameOf(Peek(-i)));
}

// ---- tabs ----

void NavigationStackV2::SelectInBar(const std::string& tabName) {
    if (currentTabUIName == tabName) return;
    currentTabUIName = tabName;
    bus->Publish(NavigationTabsSignals::cmd_tab_change_ui, tabName);
}

void NavigationStackV2::RegisterTab(const std::string& name, const Ref<ScreenBuilder>& builder) {
    logger.Debug("RegisterTab {0}", name);
    tabs[name].push_back({name, builder});
    if (name == DEFAULT_TAB) currentTabName = currentTabUIName = DEFAULT_TAB;
}

void NavigationStackV2::UnRegisterTab(const std::string& name, bool unregisterDefault) {
    const auto tab = tabs.find(name);
    if ((name == DEFAULT_TAB && !unregisterDefault) || tab == tabs.end()) return;
    for (const NavigationStackItem& item : std::exchange(tab->second, {}))
        if (item.screen) item.screen->DestroyScreen();
    if (name != currentTabName) tabs.erase(tab);  // the current one stays, empty
}

bool NavigationStackV2::HasTab(const std::string& name) const {
    const auto tab = tabs.find(name);
    return tab != tabs.end() && !tab->second.empty();
}

void NavigationStackV2::ResetTab(const std::string& tabName) {
    const auto tab = tabs.find(tabName);
    if (tab == tabs.end()) return;
    logger.Debug("ResetTab {0}", tabName);
    while (tab->second.size() > 1) {
        const Ref<ScreenBuilder> screen = tab->second[1].screen;
        if (screen) screen->SetScreenActive(false);
        logger.Debug("Reseting item {0}", NameOf(screen));
        tab->second.erase(tab->second.begin() + 1);
    }
}

void NavigationStackV2::ChangeTab(const std::string& tabName) {
    logger.Debug("ChangeTab {0}, currentUI {1}, currentTab {2}", tabName, currentTabUIName, currentTabName);
    if (!HasTab(tabName)) return logger.Error("There is no tab {0}", tabName);
    if (tabName == currentTabUIName || tabName == currentTabName) {
        SelectInBar(tabName);
        ReturnToRoot();
        if (tabName == currentTabName) return;  // else a screen was only shown on the tab's behalf
    }
    LeaveTab(tabName);
    SelectInBar(tabName);  // after the screens that have gone, each of which selects the tab it came from
    currentTabName = tabName;
    Peek()->Build().Show();
}

void NavigationStackV2::ReturnToRoot() {
    Items& stack = Stack();
    while (stack.size() >= 3) {
        logger.Debug("Removing item {0}", NameOf(stack[1].screen));
        stack.erase(stack.begin() + 1);
    }
    if (stack.size() == 2) WhenBack();
}

void NavigationStackV2::LeaveTab(const std::string& next) {
    constexpr int patience = 20;  // the owner of "back" may refuse to go
    int steps = 0;
    for (; Count() > 1 && steps < patience; ++steps) WhenBack();
    if (steps == patience) logger.Error("Prevented infinite loop on tab \"{0}\" from \"{1}\"", next, currentTabName);
    if (const Ref<ScreenBuilder> top = Peek()) top->DeactivateScreen();
}

// ---- back ----

void NavigationStackV2::WhenBack() {
    if (skipBack) return;
    if (Count() < 2) return logger.Info("You are supposed to quit");
    if (owners.empty()) {
        logger.Error("This is worst case scenario.");
        if (const Ref<ScreenBuilder> left = Pop()) left->TransitionOut();
        return;
    }
    if (const auto goBack = owners.back().onBackCallback) return goBack();
    logger.Error("Back: No owner to handle the back transition");
}

void NavigationStackV2::TakeOwnership(Object& owner, std::function<void()> onBackCallback) {
    logger.Info("TakeOwnership, count: {0}, owner: '{1}'", owners.size(), owner);
    owners.push_back({Ref<Object>(owner), std::move(onBackCallback)});
}

void NavigationStackV2::ReleaseOwnership(const Object& owner) {
    if (owners.empty()) return logger.Error("Owner's stack is empty, releasing \"{0}\"", owner);
    if (!owners.back().owner.Refers(owner))
        return logger.Error("ReleaseOwnership: Active owner \"{0}\" releasing \"{1}\"",
                            owners.back().owner.Get() ? owners.back().owner.Get()->Class().name : "", owner);
    logger.Info("ReleaseOwnership, count: '{0}', owner: '{1}'", owners.size(), owner);
    owners.pop_back();
}

}  // namespace Kelmo
