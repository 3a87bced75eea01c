// One child that is logged in, for tests that need somebody and no accounts.
#pragma once

#include "account/users/user_manager.h"

namespace Kelmo {

class TestUsers : public Object, public IUserManager {
    DESCRIBED
public:
    Ref<BaseUser> LoggedinUser() const override { return child; }
    void SetLoginUser(const BaseUser&) override {}
    void RemoveLoggedinUser() override {}
    std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() override { return {child}; }
    Ref<BaseUser> GetUserById(const std::string&) const override { return child; }
    Ref<BaseUser> GetGuestByCurrentLocale() const override { return nullptr; }
    Ref<BaseUser> CreateUser(const Json&, const Json&, bool) override { return child; }
    void UpdateUser(const Ref<BaseUser>&, const Json&) override {}
    void UpdateUser(const Ref<BaseUser>& changed) override { storedGrade = changed->grade; }
    std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>&) override { return {}; }
    void PrepareAvatar(const Ref<BaseUser>&, std::function<void()> onComplete) override { onComplete(); }
    void PrepareAvatarSprites() override {}

    const Ref<ChildUser> child = Make<ChildUser>();
    std::string storedGrade;
};

}  // namespace Kelmo
