#include "home/notifications/notification_message_manager.h"
#include "core/signals/notification_signals.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

DESCRIBE(NotificationMessageManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<ILoginManager>, Ref<IPushNotificationManager>, Ref<IModelizer>,
                Ref<NotificationMessageUIModelSet>, Ref<PlayTime>,
                Ref<WeekendBonusSettingsNotificationMessageManager>, Ref<InboxNotificationMessageManager>,
                Ref<UserNotificationMessageManager>>(),
    inject<&T::babel, &T::imageSet>(),
    on<&T::NativeMessageReceived>(PushNotificationSignals::cmd_Message_Received,
                                  NotificationSignals::cmd_WSS_UserNotification),
    on<&T::ReceivedPushNotification>(NotificationSignals::cmd_Received),
    on<&T::TapCommand>(NotificationSignals::cmd_NotificationMessage_Tapped),
    on<&T::OnNotificationDone>(NotificationSignals::cmd_NotificationMessage_Done),
    on<&T::OnNotificationHandled>(NotificationSignals::cmd_NotificationMessage_Handled))

static constexpr const char* manyMessages = "ManyMessages";
static constexpr std::string_view supportedTypes[] = {  // which need no manager
    "WeekGoalWSS_Created", "Achievement_Award", "ChildReport", manyMessages};

NotificationMessageManager::NotificationMessageManager(
    const Ref<Bus>& bus, Ref<ILoginManager> logins, Ref<IPushNotificationManager> pushes, Ref<IModelizer> modelizer,
    Ref<NotificationMessageUIModelSet> styles, Ref<PlayTime> playTime,
    const Ref<WeekendBonusSettingsNotificationMessageManager>& weekend,
    const Ref<InboxNotificationMessageManager>& inbox, const Ref<UserNotificationMessageManager>& user)
    : bus(bus), loginManager(std::move(logins)), pushManager(std::move(pushes)), modelizer(std::move(modelizer)),
      statusSet(std::move(styles)), playTime(std::move(playTime)), messageManagers{weekend, inbox, user} {
    bus->Register(*this);
}

// ---- what comes ----

void NotificationMessageManager::PrepareToProcess() {
    if (loginManager->LoggedInUser()) pushManager->CheckForPushMessages();
}

void NotificationMessageManager::NativeMessageReceived(const Json& content) {
    const auto message = modelizer->Modelize<NotificationMessageModel>(content);
    message->notification_content = content;
    ReceivedPushNotification(message);
}

void NotificationMessageManager::ReceivedPushNotification(const Ref<NotificationMessageModel>& message) {
    notificationMessageQueue.push_back(message);
    MoveNext();
}

// ---- one after the other ----

void NotificationMessageManager::MoveNext() {
    if (!playTime->IsQuiet()) {
        logger.Debug("Paused showing notifications");
        return playTime->WhenQuiet(Guarded(*this, [this] { MoveNext(); }));
    }
    while (!notificationMessageQueue.empty() && !isHandling) HandleNotificationMessage(*TakeNext());
    logger.Debug(notificationMessageQueue.empty() ? "No messages in queue" : "Already handling notification");
}

// Of several, one that stands for them all; they can be read in the inbox.
Ref<NotificationMessageModel> NotificationMessageManager::TakeNext() {
    const Ref<NotificationMessageModel> oldest = notificationMessageQueue.front();
    isLinkingBackToInbox = notificationMessageQueue.size() > 1;
    notificationMessageQueue.clear();
    if (!isLinkingBackToInbox) return oldest;
    const auto summary = Make<NotificationMessageModel>();
    summary->type = manyMessages;
    summary->for_user_id = oldest->for_user_id;
    summary->isReceivedByOS = oldest->isReceivedByOS;
    summary->notification_text = babel->GetText("There are multiple new messages in your inbox.");
    return summary;
}

void NotificationMessageManager::HandleNotificationMessage(const NotificationMessageModel& message) {
    const auto manager = std::ranges::find_if(messageManagers, [&](const Ref<INotificationMessageManager>& one) {
        return one->CanHandleNotificationType(message.type);
    });
    currentMessageManager = manager == messageManagers.end() ? nullptr : *manager;
    if (!currentMessageManager && std::ranges::find(supportedTypes, message.type) == std::end(supportedTypes))
        return logger.Debug("No message manager to handle msg type={0} found", message.type);
    if (!IsForCurrentUser(message)) return;

    logger.Debug("displaying message of type: {0}", message.type);
    isHandling = true;
    const Ref<NotificationMessageUIModel> toast = ToastFor(message);
    if (!toast) return EndHandling();
    bus->Publish(NotificationSignals::cmd_PopUpMessage_Show, toast);
}

bool NotificationMessageManager::IsForCurrentUser(const NotificationMessageModel& message) const {
    const Ref<BaseUser> user = loginManager->LoggedInUser();
    return user && (user->id == message.for_user_id || message.isReceivedByOS);
}

Ref<NotificationMessageUIModel> NotificationMessageManager::ToastFor(const NotificationMessageModel& message) {
    const auto toast = Make<NotificationMessageUIModel>();
    toast->message = message.notification_text;
    toast->sprite = (*imageSet)[statusSet->NameToImage(message.type)];
    toast->audioSignal = statusSet->NameToAudioSignal(message.type);
    if (currentMessageManager) return currentMessageManager->ProcessModel(message, toast);
    return message.isReceivedByOS ? nullptr : toast;
}

void NotificationMessageManager::EndHandling() {
    isHandling = false;
    currentMessageManager = nullptr;
}

// ---- what becomes of a toast ----

// A toast may still be in sight when a game begins. It goes then, and what it leads to comes after the game.
void NotificationMessageManager::TapCommand() {
    const bool leadsToInbox = std::exchange(isLinkingBackToInbox, false);
    playTime->WhenOver([bus = bus, leadsToInbox, manager = currentMessageManager] {
        if (!leadsToInbox) return manager ? manager->TapCommand() : void();
        bus->Publish(WorkflowSignals::cmd_Header_InboxClicked);
        bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
    });
    if (playTime->IsOn()) bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
}

void NotificationMessageManager::OnNotificationHandled() {
    EndHandling();
    bus->Publish(NotificationSignals::cmd_PopUpMessage_Close);
}

void NotificationMessageManager::OnNotificationDone() {
    EndHandling();
    MoveNext();
}

}  // namespace Kelmo
