#include "home/notifications/push_notification_workflow.h"
#include "core/signals/notification_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(PushNotificationWorkflow,
    inject<&T::playerPrefManager, &T::pushManager, &T::manager, &T::babel>(),
    on<&T::PushNotificationChoice>(PushNotificationSignals::cmd_PushNotificationsChoice))

void PushNotificationWorkflow::PushNotificationChoice(const std::string& choice) {
    playerPrefManager->SetKeyValue(PlayerPrefManager::KEY_PUSH_NOTIFICATION, choice);
    if (choice == "YES") bus->Publish(PushNotificationSignals::cmd_Register_PushNotifications);
}

Ref<ButtonModel> PushNotificationWorkflow::Button(std::string_view text, const char* choice) const {
    return ButtonFor(babel->GetText(text), PushNotificationSignals::cmd_PushNotificationsChoice, choice);
}

void PushNotificationWorkflow::ShowExplanationIfNeeded() {
    if (!playerPrefManager->CheckShouldOnBoardAndSetKey(PlayerPrefManager::KEY_PUSH_NOTIFICATION_EXPLANATION)) {
        if (!playerPrefManager->HasKey(PlayerPrefManager::KEY_PUSH_NOTIFICATION))
            pushManager->RegisterForPushNotification();
        return;
    }
    const auto modal = Make<GenericModalModel>();
    modal->content =
        babel->GetText("Allow push notifications so we can let you know when you are challenged for a Splash Battle!");
    modal->imageEnum = ImagesEnum::GoPhone;
    modal->buttons = {Button("Notify me!", "YES"), Button("No thanks", "NO")};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("set_push_notifications_modal"));
}

}  // namespace Kelmo
