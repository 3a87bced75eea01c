// Who the parent is, and the ways to notifications, privacy, the profile on the web, and out.
#pragma once

#include "navigation/screen_interfaces.h"
#include "parent/account/privacy_models.h"
#include "parent/home/child_widget.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo {

class ParentAccountOverviewScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<ParentAccountOverviewModel>&);

private:
    void WhenUserChanged(const Ref<BaseUser>&);

    Ref<Babel> babel;
    Ref<ParentHomePrivacyModel> privacyModel;
    Ref<UserProfileHeader> header;
    Ref<LabelButton> notifications, privacy, profile, logout;
    Ref<ParentAccountOverviewModel> model;
};

}  // namespace Kelmo
