// The messages to the child that the app knows, the latest first.
#pragma once

#include "core/bus.h"
#include "core/modelizer.h"
#include "engine/drawing/render_target.h"
#include "home/inbox/message_models.h"

namespace Kelmo::App::Inbox {

class InboxMessagesModel : public Object {
    DESCRIBED
public:
    InboxMessagesModel(Ref<IModelizer> modelizer, Ref<Bus> bus)
        : modelizer(std::move(modelizer)), bus(std::move(bus)) {}

    Ref<MessageModel> AddOfType(const Json& message, std::string_view type, bool atBeginning);
    void Add(const Ref<MessageModel>&, bool atBeginning);  // one that is there under its id stays
    void GetModel(const Json& message, bool atBeginning);  // takes the place of the one that was there under its id
    void Remove(const std::string& messageId);
    void Clear();

    Ref<MessageModel> GetByMessageId(const std::string& messageId) const;  // null when there is none
    std::size_t MessageCount() const { return allMessages.size(); }
    bool NewMessages() const;

    std::vector<Ref<MessageModel>> messageList;

private:
    const Ref<IModelizer> modelizer;
    const Ref<Bus> bus;
    std::map<std::string, Ref<MessageModel>> allMessages;
};

}  // namespace Kelmo::App::Inbox
