// Asks a user, once, whether the app may send messages. Lies on the node of a workflow.
#pragma once

#include "home/notifications/push_notification_registration_manager.h"
#include "net/storage/player_pref_manager.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

class PushNotificationWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    void RegisterForPushNotification() { manager->RegisterPushToken(); }  // when the workflow starts
    void ShowExplanationIfNeeded();

private:
    void PushNotificationChoice(const std::string& choice);
    Ref<ButtonModel> Button(std::string_view text, const char* choice) const;

    Ref<PlayerPrefManager> playerPrefManager;
    Ref<IPushNotificationManager> pushManager;
    Ref<PushNotificationRegistrationManager> manager;
    Ref<Babel> babel;
};

}  // namespace Kelmo
