// A message to one user, to be shown on top of what is on screen.
#pragma once

#include "engine/objects/json.h"

namespace Kelmo {

class NotificationMessageModel : public Engine::Object {
    DESCRIBED
public:
    std::string type;
    std::string for_user_id;
    std::string notification_text;
    bool isReceivedByOS = false;  // the system has shown it already
    Engine::Json notification_content;
};

}  // namespace Kelmo
