// Friends, messages, trophies and rankings, in the whole app and with the real server.
#include "core/bus.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/inbox_messages_model.h"
#include "social/friends/friends_models.h"
#include "testing/sightseer.h"
#include "ui/scroll/scroll_rect_pro.h"

#include <gtest/gtest.h>

namespace Kelmo {

struct SocialTest : testing::Test {
    SocialTest() { sem.LogIn(); }

    void Search(const std::string& text) {
        sem.Tap("txtSearchField");
        sem.Type(text);
        sem.Tap("btnSearch");
    }

    Outside outside;
    Sightseer sem{outside, {"nl", "sem", "raket"}};
};

TEST_F(SocialTest, AChildSearchesInvitesAndAccepts) {
    sem.Open("footer.friends", "student_friends_tab");
    Search("lo");
    sem.Until([&] { return sem.Sees("error"); }, 60);
    sem.Tap("btnClearSearch");
    Search("zz&=z");
    sem.Until([&] { return sem.Sees("nobody"); }, 600);
    sem.Look("nobody");
    EXPECT_FALSE(sem.Sees("btnClearSearch"));

    Search("LOTTE");
    sem.AwaitText("Gevonden in jouw groep");
    EXPECT_FALSE(sem.Sees("nobody"));
    sem.Open("lottelacht.action", "generic_modal");
    sem.TapText("Uitnodigen");
    sem.Until([&] { return !sem.Reads("Gevonden"); }, 600);
    sem.Step(60);
    sem.Look("invited");
    sem.Tap("generic_modal.close");
    sem.Step(30);

    sem.Open("inbox", "inbox_screen");
    sem.TapText("jamal10 wil vrienden worden");
    sem.Step(60);
    sem.Look("request");
    sem.Tap("generic_modal.modal_button");
    sem.Step(120);
    EXPECT_EQ(sem.Get<FriendsPageModel>()->confirmed_friends->users.size(), 3u);
    EXPECT_FALSE(sem.Reads("wil vrienden worden")) << "an answered invitation is withdrawn";
}

TEST_F(SocialTest, ATrophyIsCollectedOnceAndLeadsBackToItsCabinet) {
    sem.Open("footer.friends", "student_friends_tab");
    sem.Open("jamal10.action", "generic_modal");
    sem.Go("generic_modal.modal_button", "generic_modal");  // the third friend is worth one
    sem.Until([&] { return sem.Get<FriendsPageModel>()->received_invitations->users.empty(); }, 300);
    sem.Step(60);
    sem.Go("generic_modal.close", "student_friends_tab");
    sem.Open("footer.activity", "activity_home_screen");
    sem.Open("achievementsButton", "trophy_screen");
    EXPECT_TRUE(sem.Sees("collectContainer"));
    sem.Open("trophies.trophy_item", "achievements_achieved_modal");
    const int before = sem.Coins();
    sem.Tap("achievements_achieved_modal.modal_button");
    sem.Until([&] { return sem.Sees("achievements_achieved_modal.modal_quiet_button"); }, 300);
    sem.Until([&] { return sem.Coins() == before + 20; }, 300);
    sem.Look("collected");
    sem.Tap("achievements_achieved_modal.modal_quiet_button");
    sem.Step(60);
    EXPECT_FALSE(sem.Sees("collectContainer"));
    sem.Tap(*sem.Find("trophies")->Children()[2]);
    sem.Step(60);
    sem.Look("locked");
    sem.Tap("achievement_modal.close");
    sem.Step(30);
    sem.Go("trophy_screen.back", "activity_home_screen");

    sem.ScrollTo("leaderBoardButton");
    sem.Open("leaderBoardButton", "leaderboard_screen");
    sem.Tap("SubjectDropdown");
    sem.Step(60);
    sem.Look("subjects");
    sem.TapText("Lezen");
    sem.AwaitText("meimaan");
    sem.Go("SearchButton", "student_friends_tab");
    sem.Open("footer.profile", "student_profile_tab");
}

TEST_F(SocialTest, ALongInboxMakesOnlyTheRowsInSightAndAnEmptyOneSaysSo) {
    sem.Open("inbox", "inbox_screen");
    const auto inbox = sem.Get<App::Inbox::InboxMessagesModel>();
    const auto announce = [&] {
        sem.Get<Bus>()->Publish(App::Inbox::InboxSignals::model_Messages_List_Updated, inbox);
        sem.Step(5);
    };
    inbox->Clear();
    announce();
    EXPECT_TRUE(sem.Sees("empty"));
    sem.Look("no_messages");

    for (int i = 0; i < 500; ++i)
        inbox->GetModel({{"id", std::to_string(i)}, {"type", "Message_Foo"}, {"subject", FormatText("<b>{0}", i)}},
                        false);
    announce();
    sem.Find("inbox_screen.view")->Get<ScrollRectPro>()->SetVerticalNormalizedPosition(0);
    sem.Step(5);
    EXPECT_LT(sem.Find("rows")->Children().size(), 20u);
    sem.TapText("<b>499");
    sem.Until([&] { return sem.Sees("generic_modal"); }, 60);
    EXPECT_TRUE(inbox->GetByMessageId("499")->is_read);
    sem.Step(40);
    sem.Look("unsupported");
}

}  // namespace Kelmo
