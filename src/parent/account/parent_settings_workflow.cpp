#include "parent/account/parent_settings_workflow.h"
#include "core/signals/login_signals.h"
#include "core/signals/workflow_signals.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ParentSettingsWorkflow,
    inject<&T::dataManager, &T::router, &T::notifications>(),
    on<&T::ShowNotifications>(SettingsSignals::cmd_Parent_Notifications),
    on<&T::SwitchNotificationSetting>(SettingsSignals::cmd_Parent_Switch),
    on<&T::ShowPrivacy>(WorkflowSignals::cmd_Parent_AccountOverview_Parent_Privacy,
                        WorkflowSignals::cmd_Parent_AccountOverview_Child_Privacy),
    on<&T::ShowDeletionForm>(WorkflowSignals::cmd_Parent_AccountOverview_DeleteAllData),
    on<&T::ShowConfirmation>(WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent),
    on<&T::ReturnToPrivacy>(WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent_GoBack))

void ParentSettingsWorkflow::ShowNotifications() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(ParentNotificationSettingsModel::Type, notifications));
}

void ParentSettingsWorkflow::SwitchNotificationSetting(const NotificationSwitchParameter& change) {
    const auto showWhatIsStored = [this] {
        router->Refresh(RouteTo(ParentNotificationSettingsModel::Type, notifications));
    };
    notifications->Post(*dataManager, change, Guarded(*this, showWhatIsStored));
}

void ParentSettingsWorkflow::ShowPrivacy(const Ref<PrivacySettingsModel>& model) {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(PrivacySettingsModel::Type, model));
}

void ParentSettingsWorkflow::ShowDeletionForm(const Ref<DeleteAllDataModel>& model) {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(DeleteAllDataModel::Type, model));
}

void ParentSettingsWorkflow::ShowConfirmation() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, DeletedDataModel::Route());
}

// The account is empty now, and its token about to end.
void ParentSettingsWorkflow::ReturnToPrivacy() {
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string(PrivacySettingsModel::Type));
    bus->Publish(LoginSignals::cmd_Logout);
}

}  // namespace Kelmo
