#include "home/inbox/inbox_messages_model.h"

namespace Kelmo::App::Inbox {

DESCRIBE(InboxMessagesModel, singleton())

Ref<MessageModel> InboxMessagesModel::GetByMessageId(const std::string& messageId) const {
    const auto found = std::ranges::find(messageList, messageId, [](const Ref<MessageModel>& one) { return one->id; });
    return found != messageList.end() ? *found : nullptr;
}

void InboxMessagesModel::GetModel(const Json& json, bool atBeginning) {
    const auto message = Make<MessageModel>();
    Engine::Fill(*message, json);
    Remove(message->id);
    messageList.insert(atBeginning ? messageList.begin() : messageList.end(), message);
}

void InboxMessagesModel::Remove(const std::string& messageId) {
    std::erase_if(messageList, [&](const Ref<MessageModel>& one) { return one->id == messageId; });
}

}  // namespace Kelmo::App::Inbox
