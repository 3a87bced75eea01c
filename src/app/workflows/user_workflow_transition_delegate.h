// Looks after the screens that a workflow pushes on the navigation stack: hides what has been covered or has left, and ends
// the transition that keeps fingers away meanwhile.
#pragma once

#include "app/navigation/navigation_stack.h"

namespace Kelmo {

class UserWorkflowTransitionDelegate : public Object {
    DESCRIBED
public:
    UserWorkflowTransitionDelegate(Ref<NavigationStackV2> navStack, Ref<ScreenHUD> screenHUD)
        : navStack(std::move(navStack)), screenHUD(std::move(screenHUD)) {}

    void WhenBack();  // to be called just before the top screen is popped

private:
    void DeactivateScreenAfterPush();
    void DeactivateScreenBeingPopped();

    const Ref<NavigationStackV2> navStack;
    const Ref<ScreenHUD> screenHUD;
    Ref<ScreenBuilder> exitScreen;
};

}  // namespace Kelmo
