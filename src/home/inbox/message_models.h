// What the server has written to a child.
#pragma once

#include "net/request/requests.h"

namespace Kelmo::App::Inbox {

class MessageModel : public Object {
    DESCRIBED
public:
    std::string id, subject, type;
    bool is_read = false;
    Ref<ApiAction> delete_message, mark_message_read;
    bool IsNotificationShown = false;  // as a toast, on this device
};

class GoalAchievedMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string message;
};

class AwardUncollectedCoinsMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string message;
};

}  // namespace Kelmo::App::Inbox
