#include "navigation/screen_stack.h"
#include "engine/scene/setting.h"
#include "navigation/drift.h"

namespace Kelmo {

DESCRIBE(BootstrapTargetsChannel)
DESCRIBE(ScreenStack, property<&T::target, &T::world, &T::bootstrapTargetsChannel, &T::transitionsList>())

void ScreenStack::Push(Node& instance, bool belowTop) {
    if (const Ref<IScreen> screen = instance.Get<IScreen>()) return Push(screen, belowTop);
    logger->Error("{0} has no IScreen interface", instance.name);
}

void ScreenStack::Push(const Ref<IScreen>& screen, bool belowTop) {
    const Ref<IScreen> top = belowTop ? Current() : nullptr;
    if (top) screenStack.pop_back();
    const Ref<Node> root = screen->root();
    const bool isOverlay = IsOverlay(screen);
    const Ref<Node> overlays = bootstrapTargetsChannel ? bootstrapTargetsChannel->overlayTarget : nullptr;
    root->SetParent(isOverlay && overlays ? *overlays : target ? *target : *node);
    root->SetActive(true);
    if (!isOverlay) HideBelow();
    screenStack.push_back(screen);
    if (top) screenStack.push_back(top);
    if (top && top->root()->Parent() == root->Parent()) top->root()->SetOrder(root->Parent()->Children().size() - 1);
    ShowWorld();
}

// The top screen, and what can be seen below it.
void ScreenStack::HideBelow() {
    for (auto screen = screenStack.rbegin(); screen != screenStack.rend(); ++screen) {
        if (!*screen) continue;  // an effect that has been removed
        (*screen)->root()->SetActive(false);
        if (!IsOverlay(*screen)) return;
    }
}

void ScreenStack::Pop(const Route& routeData, const std::function<void()>& onScreenDisposed, std::size_t amount,
                      bool silent) {
    if (amount > screenStack.size())
        return logger->Error("You're trying to pop more screens that are currently on the stack");
    const std::vector<Ref<IScreen>> leaving(screenStack.end() - amount, screenStack.end());
    screenStack.resize(screenStack.size() - amount);
    const std::vector<Ref<IScreen>> returning = ShowTop();
    for (const Ref<IScreen>& screen : leaving | std::views::reverse) Dismiss(screen, routeData, onScreenDisposed);
    for (const Ref<IScreen>& screen : returning)
        if (auto* refresh = dynamic_cast<IRefresh*>(screen.Get()); refresh && !silent) refresh->Refresh();
    ShowWorld();
}

void ScreenStack::Dismiss(const Ref<IScreen>& screen, const Route& routeData, const std::function<void()>& onDisposed) {
    const Ref<Node> root = screen ? screen->root() : nullptr;
    if (!root) return onDisposed();
    const auto leave = [root, onDisposed] {
        root->SetActive(false);
        onDisposed();
    };
    transitionsList ? transitionsList->TransitionOut(routeData.transitionOut, *root, leave) : leave();
}

void ScreenStack::ShowWorld() {
    if (world) world->SetActive(std::ranges::all_of(screenStack, IsOverlay));
}

std::vector<Ref<IScreen>> ScreenStack::ShowTop() {
    std::vector<Ref<IScreen>> shown;
    for (const Ref<IScreen>& screen : std::vector(screenStack) | std::views::reverse) {
        if (!screen) continue;
        if (!screen->root()->IsSwitchedOn()) Drift::Begin(*screen->root(), Drift::From::Left);
        screen->root()->SetActive(true);
        shown.push_back(screen);
        if (!IsOverlay(screen)) break;
    }
    return shown;
}

}  // namespace Kelmo
