#include "account/users/user_lite.h"
#include "engine/objects/format.h"

#include <ctime>
#include <iomanip>
#include <sstream>

namespace Kelmo {

using Engine::Moment;

static constexpr const char* ownForm = "%Y-%m-%d %H:%M:%S";

std::string TextOfMoment(Moment moment) { return Engine::FormatLocal(moment, ownForm); }

void UserLite::SetExpiry(Moment moment) { expires_at = moment == Moment::min() ? "" : TextOfMoment(moment); }

Moment UserLite::Expiry() const {
    // Earlier versions wrote the form of the device's language.
    for (const char* form :
         {ownForm, "%d-%m-%Y %H:%M:%S", "%d.%m.%Y %H:%M:%S", "%m/%d/%Y %I:%M:%S %p", "%d/%m/%Y %H:%M:%S"}) {
        std::tm time{};
        std::istringstream text(expires_at);
        if (!(text >> std::get_time(&time, form))) continue;
        time.tm_isdst = -1;
        return std::chrono::system_clock::from_time_t(std::mktime(&time));
    }
    return Moment::min();
}

std::string UserLite::ToString() const {
    return Engine::FormatText(
        "id: {0}, user_id: {1}, country_id: {2}, user_type: {3}, parent_user_id: {4}, "
        "is_guest_account: {5}, avatar_url: {6}, avatar_3d_name: {7}, display_name: {8}, grade: {9}, "
        "expires_at: {10}, last_updated: {11}, secure: {12}, username: {13}",
        id, user_id, country_id, user_type, parent_user_id, is_guest_account, avatar_url, avatar_3d_name, display_name,
        grade, expires_at, last_updated, secure, username);
}

}  // namespace Kelmo
