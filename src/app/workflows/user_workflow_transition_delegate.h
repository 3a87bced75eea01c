// Looks after the screens that a workflow pushes on the navigation stack: hides what has been covered or has left, and
// ends the transition that keeps fingers away meanwhile.
#pragma once

#include "navigation/navigation_stack.h"

namespace Kelmo {

// Hears when one of the owner's special screens has come, and when it is about to leave.
class ISpecialScreensTransition {
public:
    virtual ~ISpecialScreensTransition() = default;
    virtual void OnAfterPush() = 0;
    virtual void OnBeingPopped() = 0;
};

class UserWorkflowTransitionDelegate : public Object {
    DESCRIBED
public:
    using Screens = std::vector<Ref<ScreenBuilder>>;

    UserWorkflowTransitionDelegate(Ref<NavigationStackV2> navStack, Ref<ScreenHUD> screenHUD)
        : UserWorkflowTransitionDelegate({}, std::move(navStack), std::move(screenHUD), nullptr, {}) {}

    // Special screens are made anew each time; those of the last list go as soon as another one covers them.
    UserWorkflowTransitionDelegate(Screens screens, Ref<NavigationStackV2> navStack, Ref<ScreenHUD> screenHUD,
                                   const Ref<ISpecialScreensTransition>& transitionEnd, Screens destroyIfBeingPushed)
        : screens(std::move(screens)), destroyIfBeingPushed(std::move(destroyIfBeingPushed)),
          navStack(std::move(navStack)), screenHUD(std::move(screenHUD)), transitionEnd(transitionEnd) {}

    void WhenBack();  // to be called just before the top screen is popped

private:
    void DeactivateScreenAfterPush();
    void DeactivateScreenBeingPopped();
    Ref<ISpecialScreensTransition> ListenerFor(const Ref<ScreenBuilder>&) const;

    const Screens screens, destroyIfBeingPushed;
    const Ref<NavigationStackV2> navStack;
    const Ref<ScreenHUD> screenHUD;
    const Weak<ISpecialScreensTransition> transitionEnd;
    Ref<ScreenBuilder> exitScreen;
};

}  // namespace Kelmo
