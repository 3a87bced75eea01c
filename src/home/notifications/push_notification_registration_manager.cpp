#include "home/notifications/push_notification_registration_manager.h"
#include "core/signals/notification_signals.h"
#include "core/signals/user_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(PushNotificationRegistrationManager,
    singleton(),
    constructor<T, Ref<Bus>>(),
    inject<&T::urlConfiguration, &T::pushManager>(),
    inject<&T::apiService>("SafestOAuth2"),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser),
    on<&T::WhenTokenReceived>(PushNotificationSignals::model_FCM_Token),
    on<&T::ShowNativePushNotificationDialog>(PushNotificationSignals::cmd_Register_PushNotifications),
    on<&T::HideNotificationDialog>(PushNotificationSignals::cmd_PushNotificationsChoice))

PushNotificationRegistrationManager::PushNotificationRegistrationManager(const Ref<Bus>& bus) : bus(bus) {
    bus->DelayedRegister(*this);  // once its fields are there
}

void PushNotificationRegistrationManager::WhenTokenReceived(const std::string& token) {
    fcmToken = token;
    RegisterPushToken();
}

void PushNotificationRegistrationManager::RegisterPushToken() {
    if (fcmToken.empty() || !currentUser) return;
    const auto request = Make<POSTRequest>(Make<ApiAction>(urlConfiguration->pushRegister));
    request->postParameters["device_token"] = fcmToken;
    request->background = true;
    request->onSuccess = [&logger = logger](const Json& reply) {
        logger.Debug("-------- OnApiResponse {0}", ToText(reply));
    };
    apiService->POST(request);
}

void PushNotificationRegistrationManager::HideNotificationDialog(const std::string&) {
    bus->Publish(ScreenStackSignals::cmd_Back);
}

}  // namespace Kelmo
