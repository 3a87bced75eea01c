#include "home/profile/child_profile_manager.h"
#include "testing/online_app.h"
#include "testing/test_users.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct ProfileTest : testing::Test {
    ProfileTest() {
        app.LogIn();
        app.graph.Provide<IUserManager>(users);
        manager = app.graph.Get<ChildProfileManager>();
        manager->GetProfile([this](const Ref<ProfileChildModel>& loaded) { profile = loaded; });
        app.Until([this] { return bool(profile); }, 30);
        users->child->grade_id = profile->grade_id;
        app.bus->Publish("model://current/user/changed", users->child);
    }

    OnlineApp app;
    const Ref<TestUsers> users = Make<TestUsers>();
    Ref<ChildProfileManager> manager;
    Ref<ProfileChildModel> profile;
};

TEST_F(ProfileTest, AChildChangesItsGrade) {
    ASSERT_TRUE(manager->CanChangeGrades());
    EXPECT_EQ(manager->CurrentGrade(), profile->grades[profile->gradeIdx()]->id);
    const int other = profile->gradeIdx() == 0 ? 1 : 0;
    app.bus->Publish("cmd://user-manager/change/grade", other);
    EXPECT_EQ(users->child->grade_id, profile->grades[other]->id);
    EXPECT_EQ(profile->gradeIdx(), other) << "so that the child can go back to the grade before";
    app.Until([this] { return !users->storedGrade.empty(); }, 30);
    EXPECT_EQ(users->storedGrade, profile->grades[other]->grade);
    EXPECT_EQ(manager->CurrentGrade(), profile->grades[other]->id);
}

TEST_F(ProfileTest, ARefusedGradeIsTakenBack) {
    const int before = users->child->grade_id;
    const auto unknown = Make<GradeSelectionItemModel>();
    unknown->id = 99;
    manager->ChangeGrade(unknown);
    EXPECT_EQ(users->child->grade_id, 99);
    app.Until([&] { return users->child->grade_id == before; }, 30);
    EXPECT_EQ(profile->grade_id, before);
    EXPECT_EQ(users->storedGrade, "");
}

}  // namespace
}  // namespace Kelmo
