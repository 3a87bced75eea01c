// The first screen of a parent: the children, and beside or below them all else.
#pragma once

#include "navigation/screen_interfaces.h"
#include "parent/home/child_widget.h"
#include "parent/home/promotions.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo {

class ParentHomeScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<ParentHomeModel>&);
    bool IsBackDisabled() const override { return true; }  // nothing lies below it

private:
    Ref<Text> greeting;
    Ref<ListBuilder> children;
    Ref<LabelButton> another;
    Ref<ParentHomePromotionsSection> promotions;
    Ref<ParentSplashBattleBanner> splashBattle;
};

// The same as a tab, where it is made when it is first shown.
class ParentHomeTabWorkflow : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { homeScreen.Get<ParentHomeScreen>(true); }

    LaizyComponent homeScreen;
};

}  // namespace Kelmo
