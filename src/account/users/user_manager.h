// All accounts of this device that belong to the current language, and who of them is logged in.
#pragma once

#include "account/users/base_user.h"

namespace Kelmo {

class IUserManager {
public:
    virtual ~IUserManager() = default;

    virtual Ref<BaseUser> LoggedinUser() const = 0;  // null when there is none
    virtual void SetLoginUser(const BaseUser&) = 0;
    virtual void RemoveLoggedinUser() = 0;

    virtual std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() = 0;  // without guests
    virtual Ref<BaseUser> GetUserById(const std::string& userId) const = 0;
    virtual Ref<BaseUser> GetGuestByCurrentLocale() const = 0;

    // From what the server says of the account, and of its login. An account that is known is brought up to date.
    virtual Ref<BaseUser> CreateUser(const Json& meResp, const Json& tokenResp, bool is_guest_user) = 0;
    virtual void UpdateUser(const Ref<BaseUser>&, const Json& meResp) = 0;
    virtual void UpdateUser(const Ref<BaseUser>&) = 0;  // stores what has changed
    virtual std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>&) = 0;  // returns the others

    virtual void PrepareAvatar(const Ref<BaseUser>&, std::function<void()> onComplete) = 0;  // also when there is none
    virtual void PrepareAvatarSprites() = 0;
};

}  // namespace Kelmo
