#include "home/profile/child_profile_manager.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Keeps what the manager stores.
class OneUser : public Object, public IUserManager {
    DESCRIBED
public:
    Ref<BaseUser> LoggedinUser() const override { return user; }
    void SetLoginUser(const BaseUser&) override {}
    void RemoveLoggedinUser() override {}
    std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() override { return {user}; }
    Ref<BaseUser> GetUserById(const std::string&) const override { return user; }
    Ref<BaseUser> GetGuestByCurrentLocale() const override { return nullptr; }
    Ref<BaseUser> CreateUser(const Json&, const Json&, bool) override { return user; }
    void UpdateUser(const Ref<BaseUser>&, const Json&) override {}
    void UpdateUser(const Ref<BaseUser>& changed) override { stored = changed->grade; }
    std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>&) override { return {}; }
    void PrepareAvatar(const Ref<BaseUser>&, std::function<void()> onComplete) override { onComplete(); }
    void PrepareAvatarSprites() override {}

    const Ref<ChildUser> user = Make<ChildUser>();
    std::string stored;
};
DESCRIBE(OneUser)

struct ProfileTest : testing::Test {
    ProfileTest() {
        app.LogIn();
        app.graph.Provide<IUserManager>(users);
        manager = app.graph.Get<ChildProfileManager>();
        manager->GetProfile([this](const Ref<ProfileChildModel>& loaded) { profile = loaded; });
        app.Until([this] { return bool(profile); }, 30);
        users->user->grade_id = profile->grade_id;
        app.bus->Publish("model://current/user/changed", users->user);
    }

    OnlineApp app;
    const Ref<OneUser> users = Make<OneUser>();
    Ref<ChildProfileManager> manager;
    Ref<ProfileChildModel> profile;
};

TEST_F(ProfileTest, AChildChangesItsGrade) {
    ASSERT_TRUE(manager->CanChangeGrades());
    EXPECT_EQ(manager->CurrentGrade(), profile->grades[profile->gradeIdx()]->id);
    const int other = profile->gradeIdx() == 0 ? 1 : 0;
    app.bus->Publish("cmd://user-manager/change/grade", other);
    EXPECT_EQ(users->user->grade_id, profile->grades[other]->id);
    app.Until([this] { return !users->stored.empty(); }, 30);
    EXPECT_EQ(users->stored, profile->grades[other]->grade);
    EXPECT_EQ(manager->CurrentGrade(), profile->grades[other]->id);
}

TEST_F(ProfileTest, ARefusedGradeIsTakenBack) {
    const int before = users->user->grade_id;
    const auto unknown = Make<GradeSelectionItemModel>();
    unknown->id = 99;
    manager->ChangeGrade(unknown);
    EXPECT_EQ(users->user->grade_id, 99);
    app.Until([&] { return users->user->grade_id == before; }, 30);
    EXPECT_EQ(users->stored, "");
}

}  // namespace
}  // namespace Kelmo
