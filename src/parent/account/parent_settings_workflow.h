// Leads through the pages behind a parent's account, and sends what is switched there.
#pragma once

#include "navigation/router.h"
#include "parent/account/privacy_models.h"
#include "parent/settings/notification_models.h"

namespace Kelmo {

class ParentSettingsWorkflow : public BehaviourV2 {
    DESCRIBED
    void ShowNotifications();
    void SwitchNotificationSetting(const NotificationSwitchParameter&);
    void ShowPrivacy(const Ref<PrivacySettingsModel>&);
    void ShowDeletionForm(const Ref<DeleteAllDataModel>&);
    void ShowConfirmation();
    void ReturnToPrivacy();

    Ref<IDataManager> dataManager;
    Ref<Router> router;
    Ref<ParentNotificationSettingsModel> notifications;
};

}  // namespace Kelmo
