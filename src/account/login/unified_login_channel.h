// What the parts of the loader scene, and later the edition for younger children, tell each other.
#pragma once

#include "account/users/base_user.h"
#include "engine/objects/event.h"
#include "engine/scene/stage.h"

namespace Kelmo {

class UnifiedLoginChannel : public Asset {
    DESCRIBED
public:
    static UnifiedLoginChannel& Of(Stage&);

    std::string auth_code;  // the last one from the login page
    std::string user_agent;
    std::string device_id;
    std::string username;  // of whom is to log in next, for the form; once
    KelmoLocale Locale;  // in which the app was last, or that of the child who enters the younger edition

    Event<> LoadKelmoOriginal, LoadKelmoJunior;  // which edition is to start
    Event<> KelmoOriginalLoaded;
    Event<> OpenWebview, CloseWebview;

    // Moves the accounts of earlier versions to the login page, once.
    Event<> SendUsersToWeb;
    bool shouldSendUsers = false;
    std::vector<Ref<BaseUser>> usersData;
};

}  // namespace Kelmo
