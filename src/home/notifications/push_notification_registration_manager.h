// Tells the server where the system takes messages for the user who is logged in.
#pragma once

#include "home/notifications/push_notification_manager.h"

namespace Kelmo {

class PushNotificationRegistrationManager : public Object {
    DESCRIBED
public:
    explicit PushNotificationRegistrationManager(const Ref<Bus>&);

    void RegisterPushToken();  // once both the user and the address are known

private:
    void WhenCurrentUserChanged(const Ref<BaseUser>& user) { currentUser = user; }
    void WhenTokenReceived(const std::string& token);
    void ShowNativePushNotificationDialog() { pushManager->RegisterForPushNotification(); }
    void HideNotificationDialog(const std::string& choice);

    SmartLogger& logger = SmartLogger::GetLogger<PushNotificationRegistrationManager>();
    const Ref<Bus> bus;
    Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<IPushNotificationManager> pushManager;
    Ref<IApiService> apiService;
    Ref<BaseUser> currentUser;
    std::string fcmToken;
};

}  // namespace Kelmo
