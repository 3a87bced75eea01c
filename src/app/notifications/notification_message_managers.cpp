#include "app/notifications/notification_message_managers.h"
#include "app/signals/notification_signals.h"

namespace Kelmo {

DESCRIBE(WeekendBonusSettingsNotificationMessageManager, constructor<T, Ref<Bus>>())
DESCRIBE(UserNotificationMessageManager, constructor<T, Ref<Bus>, Ref<Device>>())

void WeekendBonusSettingsNotificationMessageManager::TapCommand() {
    bus->Publish("cmd://activity/weekend-bonus-reward-modal/show");
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
}

void UserNotificationMessageManager::TapCommand() {
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
    OpenURL();
}

Ref<NotificationMessageUIModel> UserNotificationMessageManager::ProcessModel(
    const NotificationMessageModel& message, const Ref<NotificationMessageUIModel>& toast) {
    if (message.notification_content.contains("web_url"))
        webURL = ValueAt<std::string>(message.notification_content, "web_url");
    if (!message.isReceivedByOS) return toast;
    OpenURL();
    return nullptr;
}

void UserNotificationMessageManager::OpenURL() {
    if (!webURL.empty()) device->OpenUrl(webURL);
}

}  // namespace Kelmo
