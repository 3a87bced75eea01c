/*
 * Reads push messages, queues them and passes them on as signals, after a change of account where
 * one is needed. They arrive with a login, by a check for those tapped outside the app, or by
 * polling while it is in use. All go through Read into messageQueue, which ForwardMessages
 * empties. When the account has to change, they stay there until a later check finds no other
 * account to change to.
 */
#include "home/notifications/push_notification_manager.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/objects/parse_json.h"

namespace Kelmo {

DESCRIBE(PushNotificationManager,
    singletonModule(),
    inject<&T::device, &T::userManager, &T::loginManager>(),
    providesSingleton<&T::ProvideManager>(),
    on<&T::RemoteNotificationFromUnified>(PushNotificationSignals::cmd_Pushnotification_login))

// None for the app's address, which is published at once, and for what makes no sense.
std::optional<PushNotificationManager::NotificationLite> PushNotificationManager::Read(const std::string& text,
                                                                                       bool background) {
    const Json payload = Engine::ParseJson(text);
    if (!payload.is_object()) return logger->Error("A push message is no JSON object"), std::nullopt;
    const auto type = ValueAt<std::string>(payload, "type"), data = ValueAt<std::string>(payload, "data");
    logger->Debug("-----native-message----- {0}", type);  // its content is the user's
    if (type == "FCMToken") return bus->Publish(PushNotificationSignals::model_FCM_Token, data), std::nullopt;
    // While the app is in use, only these two types pass; a tapped message passes whatever its
    // type.
    if (!background && type != "BackgroundNotification" && type != "ForegroundNotification") return std::nullopt;

    NotificationLite message{.data = Engine::ParseJson(data)};
    if (!message.data.is_object()) return logger->Error("A push message has no data"), std::nullopt;
    message.forUserId = ValueAt<std::string>(message.data, "for_user_id");
    message.push_type = ValueAt<std::string>(message.data, "push_type");
    // Replaces any value the sender gave. The message managers open a message marked true at once
    // instead of showing a toast.
    message.data["isReceivedByOS"] = background;
    // A text within the data wins; the body is used only when there is none.
    if (!message.data.contains("notification_text"))
        message.data["notification_text"] = ValueAt<std::string>(payload, "body");
    return message;
}

// Returns the account to change to: that of the last message for another one than the current user.
Ref<BaseUser> PushNotificationManager::Queue(const std::vector<std::string>& texts, const std::string& currentUser) {
    logger->Debug("------ChangeLoggedinUserIfNeeded------");
    Ref<BaseUser> target;
    for (const std::string& text : texts) {
        const auto message = Read(text, true);
        // A tapped message that names no user is dropped, as there is no telling whose account it
        // needs.
        if (!message || message->forUserId.empty()) continue;
        messageQueue.push_back(*message);
        // With a as the current user, messages for b, a and c lead to c; the one for a leaves the
        // target alone.
        if (message->forUserId != currentUser) target = userManager->GetUserById(message->forUserId);
    }
    if (target) userManager->SetLoginUser(*target);
    return target;
}

void PushNotificationManager::RemoteNotificationFromUnified(const Ref<PushnotificationWrapper>& wrapper) {
    // With "" as the current user, each message that names a user counts as one for another
    // account.
    if (const Ref<BaseUser> target = Queue(wrapper->messages, "")) loginManager->LoginUser(target);
}

void PushNotificationManager::CheckForPushMessages() {
    const Ref<BaseUser> current = loginManager->LoggedInUser();
    const Ref<BaseUser> target = Queue(device->TakePushes(), current ? current->id : "");
    if (!target) return ForwardMessages();
    bus->Publish(WorkflowSignals::cmd_User_Change_By_PushNotification, target);  // whose workflow checks again
}

// While the app is away, the system shows them; CheckForPushMessages gets the one that is tapped.
Routine PushNotificationManager::ReceiveWhileInUse() {
    // Looks at once and then every second. The conditions come before TakePushes, so pushes stay
    // with the device until somebody can see them.
    for (;; co_await Seconds(1))
        if (isInUse && loginManager->LoggedInUser())
            for (const std::string& text : device->TakePushes()) ReceivedRemoteNotification(text);
}

void PushNotificationManager::ReceivedRemoteNotification(const std::string& text) {
    const auto message = Read(text, false);
    if (!message) return;
    messageQueue.push_back(*message);
    ForwardMessages();
}

void PushNotificationManager::ForwardMessages() {
    for (bool isFirst = true; !messageQueue.empty(); isFirst = false) {
        const NotificationLite message = std::move(messageQueue.front());
        // Removed before it is published, so a listener that causes another forwarding does not
        // get the same message twice.
        messageQueue.pop_front();
        bus->Publish(PushNotificationSignals::cmd_Message_Received, message.data);
        // Only the first of a batch is logged as clicked: of "report" and "second", just "report".
        if (!isFirst || message.push_type.empty()) continue;
        bus->Publish(AnalyticsSignals::cmd_LogEvent,
                     TextMap{{"event_name", "push-notification-clicked"}, {"push_type", message.push_type}});
    }
}

}  // namespace Kelmo
