#include "account/users/base_user.h"
#include "home/profile_tab/expanding_holder.h"
#include "home/profile_tab/student_profile_tab.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Listener : public Object {
    DESCRIBED
public:
    void OnGrade(int index) { heard += FormatText("grade {0} ", index); }
    void OnSound() { heard += "sound "; }
    void OnAvatar() { heard += "avatar "; }
    void OnLogout() { heard += "logout "; }
    std::string heard;
};
DESCRIBE(Listener,
    on<&T::OnGrade>("cmd://user-manager/change/grade"), on<&T::OnSound>("cmd://user/settings/sound"),
    on<&T::OnAvatar>("cmd://avatar/avatarchange/start"), on<&T::OnLogout>("cmd://user/logout"))

struct ProfileTabTest : testing::Test {
    ProfileTabTest() {
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "AvatarCache");
        for (const char* grade : {"Group 1", "Group 2", "Group 3"}) {
            const auto item = Make<GradeSelectionItemModel>();
            item->id = static_cast<int>(profile->grades.size()) + 10;
            item->grade = grade;
            profile->grades.push_back(item);
        }
        profile->grade_id = 11;
    }

    OnlineApp app;
    const Ref<ProfileChildModel> profile = app.graph.Get<ProfileChildModel>();
    const Ref<Listener> ear = Make<Listener>();
};

TEST_F(ProfileTabTest, ItsButtonsSayWhatTheChildWants) {
    const Ref<Node> screen = app.Open("student_profile_tab");
    app.bus->Register(*ear);
    screen->Get<StudentProfileTab>()->ApplyModel(profile);
    app.Step(60);
    for (const char* button : {"settings", "face.frame", "logout"}) {
        app.Tap(button);
        app.Step(60);
    }
    EXPECT_EQ(ear->heard, "sound avatar logout ");
}

TEST_F(ProfileTabTest, TellsWhichGradeHasBeenChosen) {
    app.bus->Register(*ear);
    app.Open("student_profile_tab")->Get<StudentProfileTab>()->ApplyModel(profile);
    app.Step(60);
    EXPECT_EQ(ear->heard, "") << "it has this grade already";
    app.Tap("grade");
    app.Step(60);
    app.TapText("Group 3");
    app.Step(60);
    EXPECT_EQ(ear->heard, "grade 2 ");

    app.bus->Publish("cmd://user-manager/grade/changed");
    app.Step(2);
    EXPECT_EQ(app.Find("grade.caption")->Get<Text>()->text, "Group 2") << "the server has refused";
    EXPECT_EQ(ear->heard, "grade 2 ");
}

TEST_F(ProfileTabTest, TheOlderPageHasAWayOutToo) {
    app.bus->Register(*ear);
    app.Open("profile_child_screen");
    const auto child = Make<ChildUser>();
    child->xp_level = 12;
    app.bus->Publish("model://current/user/changed", Ref<BaseUser>(child));
    EXPECT_EQ(app.Find("badgeXpLevel")->Get<Text>()->text, "12");
    app.Tap("logout");
    app.Step(60);
    EXPECT_EQ(ear->heard, "logout ");
}

TEST_F(ProfileTabTest, AHolderUnfolds) {
    app.OpenText("screen:\n    more: switch\n    holder:\n        SizeFitter\n        ExpandingHolder toggle=more");
    const Ref<Node> holder = app.Find("holder");
    for (const float height : {0, 670, 0}) {
        app.Step();
        EXPECT_EQ(holder->size.y, height);
        app.Tap("more");
    }
}

}  // namespace
}  // namespace Kelmo
