/*
 * Decides whether a message gets a toast and what a tap on it opens, with one class for each
 * family of message types. ProcessModel comes first: it keeps what the tap will need, a message id
 * or a web address, in a field, and returns the toast or null for none. TapCommand reads that
 * field later, so each object serves one message at a time.
 */
#include "home/notifications/notification_message_managers.h"
#include "core/signals/home_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

DESCRIBE(WeekendBonusSettingsNotificationMessageManager, constructor<T, Ref<Bus>>())
DESCRIBE(InboxNotificationMessageManager,
    constructor<T, Ref<Bus>, Ref<App::Inbox::MessageAssetSet>>(),
    inject<&T::imageSet, &T::inboxManager>(),
    on<&T::WhenMessagesReady>(App::Inbox::InboxSignals::model_Messages_List_Updated))
DESCRIBE(UserNotificationMessageManager, constructor<T, Ref<Bus>, Ref<Device>>())

void WeekendBonusSettingsNotificationMessageManager::TapCommand() {
    bus->Publish(HomeSignals::cmd_weekend_bonus_reward_modal_show);
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
}

// ---- the inbox ----

InboxNotificationMessageManager::InboxNotificationMessageManager(Ref<Bus> bus, Ref<App::Inbox::MessageAssetSet> looks)
    : bus(std::move(bus)), msgSet(std::move(looks)) {
    this->bus->DelayedRegister(*this);  // once its fields are there
}

void InboxNotificationMessageManager::TapCommand() {
    bus->Publish(WorkflowSignals::cmd_TheApp_InboxToasterMessage_Tapped, messageId);
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
}

// The id is stored before the checks, since NativeTap and TapCommand both read it. A message
// tapped outside the app goes on to be opened even if its id was handled before. Otherwise id 7
// gets its toast the first time and null the second.
Ref<NotificationMessageUIModel> InboxNotificationMessageManager::ProcessModel(
    const NotificationMessageModel& message, const Ref<NotificationMessageUIModel>& toast) {
    messageId = ValueAt<std::string>(message.notification_content, "message_id");
    if (message.isReceivedByOS) {
        NativeTap();
        return nullptr;
    }
    if (inboxManager->IsNotificationHandled(messageId)) {
        logger.Debug("Message already handled with id={0}", messageId);
        return nullptr;
    }
    // Marked when the toast is prepared, not when it is tapped, so a toast that the user ignores
    // does not come again.
    inboxManager->SetNotificationHandled(messageId);
    toast->sprite = IconOf(message.type);
    return toast;
}

// A type without a look of its own takes that of "Message_Unsupported", which the asset set must
// therefore hold. An image key that is not found gives NoImage.
Ref<Sprite> InboxNotificationMessageManager::IconOf(std::string_view type) const {
    Ref<App::Inbox::MessageAsset> look = msgSet->NameToAsset(type);
    if (!look) look = msgSet->NameToAsset("Message_Unsupported");
    return (*imageSet)[FindImage(look->unread).value_or(ImagesEnum::NoImage)];
}

// Whoever has tapped the system's notification wants to read the message, which may still have to come.
void InboxNotificationMessageManager::NativeTap() {
    // Set before either way on, because WhenMessagesReady does nothing without it.
    wasTapped = true;
    if (inboxManager->msgsModel->GetByMessageId(messageId)) return WhenMessagesReady();
    inboxManager->GetMessageList();
}

// Runs at each update of the list too, so the flag is cleared as it is read: one tap opens the
// message once.
void InboxNotificationMessageManager::WhenMessagesReady() {
    if (!std::exchange(wasTapped, false)) return;
    // ProcessModel left for NativeTap before marking the id, so it is marked here and a later copy
    // brings no toast.
    inboxManager->SetNotificationHandled(messageId);
    TapCommand();
}

// ---- people ----

void UserNotificationMessageManager::TapCommand() {
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Handled);
    OpenURL();
}

Ref<NotificationMessageUIModel> UserNotificationMessageManager::ProcessModel(
    const NotificationMessageModel& message, const Ref<NotificationMessageUIModel>& toast) {
    if (message.notification_content.contains("web_url"))
        webURL = ValueAt<std::string>(message.notification_content, "web_url");
    // The tap on the system's notification counts as the tap on the toast, so the link opens at
    // once.
    if (!message.isReceivedByOS) return toast;
    OpenURL();
    return nullptr;
}

void UserNotificationMessageManager::OpenURL() {
    if (!webURL.empty()) device->OpenUrl(webURL);
}

}  // namespace Kelmo
