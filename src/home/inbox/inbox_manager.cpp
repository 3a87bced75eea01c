#include "home/inbox/inbox_manager.h"
#include "core/signals/login_signals.h"
#include "core/signals/notification_message_model.h"
#include "core/signals/notification_signals.h"

namespace Kelmo::App::Inbox {

DESCRIBE(InboxManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<ScreenHUD>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<InboxMessagesModel>,
                Ref<KelmoURLConfiguration>>(),
    on<&T::OpenMessage>(InboxSignals::cmd_Message_Open),
    on<&T::DeleteMessage>(InboxSignals::cmd_Message_Delete),
    on<&T::WhenLoggedOut>(LoginSignals::cmd_Logout),
    on<&T::OnMessageFromWssReceived>(InboxSignals::cmd_WSS_Message_Received),
    on<&T::OnMessageFromWssDeleted>(InboxSignals::cmd_WSS_Message_Deleted))

InboxManager::InboxManager(Ref<Bus> bus, Ref<ScreenHUD> hud, Named<Ref<IApiService>, "SafestOAuth2"> api,
                           Ref<InboxMessagesModel> messages, Ref<KelmoURLConfiguration> urls)
    : BaseAPIManager(std::move(hud), api, nullptr, nullptr), msgsModel(std::move(messages)), bus(std::move(bus)),
      urlConfiguration(std::move(urls)) {
    this->bus->Register(*this);
}

void InboxManager::GetMessageList() {
    const auto request = Make<GETRequest>(urlConfiguration->messages);
    request->transactionID = "txn://inbox/messages";
    request->onSuccess = Guarded(*this, [this](const Json& reply) { OnReceivedMessageList(reply); });
    GET(request);
}

void InboxManager::OnReceivedMessageList(const Json& reply) {
    const std::vector<Ref<MessageModel>> before = msgsModel->messageList;
    msgsModel->Clear();
    if (const auto messages = reply.find("messages"); messages != reply.end())
        for (const Json& message : *messages)
            msgsModel->AddOfType(message, ValueAt<std::string>(message, "type"), false);
    for (const Ref<MessageModel>& old : before)
        if (const Ref<MessageModel> same = msgsModel->GetByMessageId(old->id))
            same->IsNotificationShown = old->IsNotificationShown;
    bus->Publish(InboxSignals::model_Messages_List_Updated, msgsModel);
}

// Besides the message itself, a push says what its toast is to show.
void InboxManager::OnMessageFromWssReceived(const Json& push) {
    if (const auto message = push.find("inbox_message"); message != push.end()) msgsModel->GetModel(*message, true);
    const auto toast = Make<NotificationMessageModel>();
    Engine::Fill(*toast, push);
    toast->notification_content = push;
    bus->Publish(NotificationSignals::cmd_Received, toast);
    bus->Publish(InboxSignals::model_Messages_List_Updated, msgsModel);
}

void InboxManager::OnMessageFromWssDeleted(const Json& push) {
    if (const auto ids = push.find("deleted_message_ids"); ids != push.end())
        for (const Json& written : *ids) {
            const std::string id = written.is_string() ? written.get<std::string>() : ToText(written);
            logger.Debug("Removing msg with id={0}", id);
            msgsModel->Remove(id);
        }
    bus->Publish(InboxSignals::model_Messages_List_Updated, msgsModel);
}

void InboxManager::WhenLoggedOut() {
    msgsModel->Clear();
    bus->Publish(InboxSignals::model_Messages_List_Updated, msgsModel);
}

// ---- the reader ----

void InboxManager::OpenMessage(const Ref<MessageModel>& message) {
    if (!message) return;
    logger.Debug("OpenMessage with id={0}", message->id);
    bus->Publish(InboxSignals::cmd_Message_Popup_Show, message);
    if (message->is_read) return;
    MarkMessageRead(message);
    bus->Publish(InboxSignals::model_Messages_List_Item_Updated, message);
}

void InboxManager::MarkMessageRead(const Ref<MessageModel>& message) {
    message->is_read = true;
    if (!message->mark_message_read) return;
    const auto request = Make<POSTRequest>(message->mark_message_read);
    request->transactionID = "txn://inbox/message/mark-read";
    request->background = true;
    request->onSuccess = [&logger = logger](const Json& reply) {
        logger.Debug("MarkMessageRead resp. '{0}'", ToText(reply));
    };
    POST(request);
}

void InboxManager::DeleteMessage(const Ref<MessageModel>& message) {
    logger.Debug("DeleteMessage with id={0}", message->id);
    if (message->delete_message) {
        const auto request = Make<POSTRequest>(message->delete_message);
        request->transactionID = "txn://inbox/message/delete";
        if (screenHUD->HasRunningTransaction(request->transactionID))  // after two quick taps
            request->transactionID += "/" + message->id;
        request->onSuccess = [&logger = logger](const Json& reply) {
            logger.Debug("DeleteMessage resp. {0}", ToText(reply));
        };
        POST(request);
    }
    msgsModel->Remove(message->id);
    bus->Publish(InboxSignals::model_Messages_List_Updated, msgsModel);
}

// ---- toasts ----

bool InboxManager::IsNotificationHandled(const std::string& messageId) const {
    const Ref<MessageModel> message = msgsModel->GetByMessageId(messageId);
    return !message || message->IsNotificationShown;
}

void InboxManager::SetNotificationHandled(const std::string& messageId) {
    if (messageId.empty()) return;
    const Ref<MessageModel> message = msgsModel->GetByMessageId(messageId);
    if (!message) return logger.Error("ItemModel is null for messageId \"{0}\"", messageId);
    message->IsNotificationShown = true;
    bus->Publish(InboxSignals::model_Messages_List_Item_Updated, message);
}

}  // namespace Kelmo::App::Inbox
