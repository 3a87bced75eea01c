// The messages to the child that the app knows, the latest first.
#pragma once

#include "engine/objects/json.h"
#include "home/inbox/message_models.h"

namespace Kelmo::App::Inbox {

class InboxMessagesModel : public Object {
    DESCRIBED
public:
    Ref<MessageModel> GetByMessageId(const std::string& messageId) const;  // null when there is none
    void GetModel(const Json& message, bool atBeginning);  // takes the place of the one that was there under its id
    void Remove(const std::string& messageId);

    std::vector<Ref<MessageModel>> messageList;
};

}  // namespace Kelmo::App::Inbox
