// An account as the user database keeps it. The tokens in a row may be encrypted; see UserLiteManager.
#pragma once

#include "engine/objects/ref.h"
#include "engine/time/moment.h"

#include <optional>

namespace Kelmo {

struct UserLite {
    int id = 0;  // of the row; 0 until it is in the table
    std::string user_id;
    std::string country_id;
    std::string user_type;
    std::string parent_user_id;
    int is_guest_account = 0;
    std::string avatar_url;
    std::string avatar_3d_name;
    std::string display_name;
    std::string grade;
    std::string refresh_token;
    std::string access_token;
    std::string expires_at;
    std::string last_updated;
    bool secure = false;
    std::string username;

    void SetExpiry(Engine::Moment);
    Engine::Moment Expiry() const;  // one that cannot be read has long passed
    std::string ToString() const;   // without the tokens
};

std::string TextOfMoment(Engine::Moment);  // as rows keep it

}  // namespace Kelmo
