// Screens in one place, one above the other. A full screen hides what is below it; an overlay does not.
//
// Whoever comes into sight is switched on before the others are switched off, on the way in and on the way back. So
// what a screen says on the bus while it leaves is heard by those that take over.
#pragma once

#include "navigation/nautilo_transitions.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo {

// Where overlays go, in every stack.
class BootstrapTargetsChannel : public Asset {
    DESCRIBED
public:
    Ref<Node> overlayTarget;
};

class ScreenStack : public BehaviourV2 {
    DESCRIBED
public:
    void Push(const Ref<IScreen>&, bool belowTop = false);
    void Push(Node& instance, bool belowTop = false);  // its screen

    // `onScreenDisposed` is called for each, once it has left.
    void Pop(const Route& routeData, const std::function<void()>& onScreenDisposed, std::size_t amount = 1,
             bool silent = false);

    Ref<IScreen> Current() const { return screenStack.empty() ? nullptr : screenStack.back(); }
    static bool IsOverlay(const Ref<IScreen>& screen) { return dynamic_cast<IScreenOverlay*>(screen.Get()); }

    Ref<NautiloTransitions> transitionsList;

private:
    void HideBelow();
    std::vector<Ref<IScreen>> ShowTop();  // those that are in sight now
    void Dismiss(const Ref<IScreen>&, const Route&, const std::function<void()>& onDisposed);
    void ShowWorld();

    Ref<Node> target;  // this node, unless told otherwise
    Ref<Node> world;   // in sight as long as no full screen is there
    Ref<BootstrapTargetsChannel> bootstrapTargetsChannel;
    std::vector<Ref<IScreen>> screenStack;  // the lowest first
};

}  // namespace Kelmo
