#include "parent/account/account_overview_screen.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "parent/settings/notification_models.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ParentAccountOverviewScreen,
    inject<&T::babel, &T::privacyModel>(),
    child<&T::header>(), child<&T::notifications>(), child<&T::privacy>(), child<&T::profile>(), child<&T::logout>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

void ParentAccountOverviewScreen::WhenUserChanged(const Ref<BaseUser>& user) {
    ApplyModel(Make<ParentAccountOverviewModel>(user.As<ParentUser>(), privacyModel));
}

void ParentAccountOverviewScreen::ApplyModel(const Ref<ParentAccountOverviewModel>& shown) {
    if (!shown || !shown->parent || (model && model->parent == shown->parent)) return;
    model = shown;
    const ParentUser& parent = *model->parent;
    const auto family =
        Make<PrivacySettingsModel>(DataOwners{true, parent.display_name, parent.children, model->privacy});
    header->ApplyModel(model->parent);
    notifications->ApplyModel(ButtonFor(babel->GetText("Notifications"), SettingsSignals::cmd_Parent_Notifications));
    privacy->ApplyModel(
        ButtonFor(babel->GetText("Privacy"), WorkflowSignals::cmd_Parent_AccountOverview_Parent_Privacy, family));
    profile->ApplyModel(
        ButtonFor(babel->GetText("Profile"), WorkflowSignals::cmd_TheApp_OpenInBrowser, parent.profile_url));
    logout->ApplyModel(ButtonFor(babel->GetText("Logout"), LoginSignals::cmd_Logout));
}

}  // namespace Kelmo
