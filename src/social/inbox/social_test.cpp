// Friends, messages, trophies and rankings, in the whole app and with the real server.
#include "account/users/user_manager.h"
#include "core/bus.h"
#include "engine/http/url.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/inbox_messages_model.h"
#include "home/trophies/trophy_models.h"
#include "social/friends/friends_models.h"
#include "social/inbox/inbox_screen.h"
#include "home/content/home_widgets.h"
#include "home/player/orvanta_home_model.h"
#include "home/profile/profile_child_model.h"
#include "navigation/route_to.h"
#include "testing/sightseer.h"
#include "ui/effects/round_bevel_effect.h"
#include "ui/scroll/scroll_rect_pro.h"

#include <gtest/gtest.h>

namespace Kelmo {

struct SocialTest : testing::Test {
    // Sem has two friends, and lieke wants to be the third.
    SocialTest() {
        const std::string sems = TokenOf("sem", "raket"), id = Ask(sems, "GET", "/v3/me")["id"];
        for (const auto& [name, password] : {std::pair("fenna", "panda"), {"finn", "vijver"}, {"lieke", "vlieger"}}) {
            const std::string token = TokenOf(name, password), own = Ask(token, "GET", "/v3/me")["id"];
            Ask(token, "POST", "/v3/friends/invite", {{"friend_user_id", id}});
            if (name != std::string("lieke")) Ask(sems, "POST", "/v3/friends/accept", {{"friend_user_id", own}});
        }
        sem.LogIn();
    }

    Json Ask(const std::string& token, const std::string& method, const std::string& path, const TextMap& form = {}) {
        Json answer;
        sem.network->Send({.method = method,
                           .url = outside.backend.Address() + path,
                           .headers = {{"Authorization", "Bearer " + token}},
                           .body = Engine::ToQuery(form)},
                          [&](const HttpReply& reply) { answer = Json::parse(reply.body); });
        sem.Until([&] { return !answer.is_null(); }, 300);
        return answer;
    }
    std::string TokenOf(const std::string& name, const std::string& password) {
        return Ask("", "POST", "/nl/oauth2/token",
                   {{"client_id", outside.backend.ClientId()},
                    {"client_secret", outside.backend.ClientSecret()},
                    {"grant_type", "password"},
                    {"username", name},
                    {"password", password}})["access_token"];
    }

    void Search(const std::string& text) {
        sem.Tap("txtSearchField");
        sem.Type(text);
        sem.Tap("btnSearch");
    }

    Outside outside;
    Sightseer sem{outside, {"nl", "sem", "raket"}};
};

TEST_F(SocialTest, AChildAcceptsSearchesAndInvites) {
    sem.Open("inbox", "inbox_screen");
    sem.TapText("lieke wil vrienden worden");
    sem.Step(60);
    sem.Look("request");
    EXPECT_TRUE(sem.Reads("Zeg alleen ja tegen iemand")) << "wherever a child says yes";
    sem.Tap("generic_modal.modal_button");
    sem.Step(120);
    EXPECT_EQ(sem.Get<FriendsPageModel>()->confirmed_friends->users.size(), 3u);
    EXPECT_FALSE(sem.Reads("wil vrienden worden")) << "an answered invitation is withdrawn";
    sem.Tap("generic_modal.close");
    sem.Step(30);
    sem.GoHome();

    sem.Open("footer.friends", "student_friends_tab");
    Search("lo");
    sem.Until([&] { return sem.Sees("error"); }, 60);
    sem.Tap("btnClearSearch");
    Search("zz&=z");
    sem.Until([&] { return sem.Sees("nobody"); }, 600);
    sem.Look("nobody");
    EXPECT_TRUE(sem.Reads("zz&=z")) << "it can still be put right";
    sem.Tap("btnClearSearch");

    sem.backend.Misbehave({.path = "/v3/friends/search", .kind = Backend::Fault::Kind::Answer, .status = 400,
                           .body = R"({"error": {"message": "Probeer het morgen weer."}})"});
    Search("bram");
    sem.AwaitText("Probeer het morgen weer.");
    EXPECT_FALSE(sem.Sees("generic_modal")) << "the block itself says why it was refused";
    sem.Tap("btnClearSearch");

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

    sem.Go("footer.friends", "student_friends_tab");
    sem.Go("lieke.action", "generic_modal");
    EXPECT_TRUE(sem.Reads("geen vrienden meer zijn met lieke"));
}

TEST_F(SocialTest, ChildrenWhoInviteEachOtherReadThatTheyAreFriends) {
    const std::string noors = TokenOf("noor", "kikker");
    sem.Open("footer.friends", "student_friends_tab");
    Search("noor");
    sem.AwaitText("Gevonden");
    sem.Open("noor.action", "generic_modal");
    const std::string semsId = sem.Get<IUserManager>()->LoggedinUser()->id;
    Ask(noors, "POST", "/v3/friends/invite", {{"friend_user_id", semsId}});
    sem.TapText("Uitnodigen");
    sem.AwaitText("noor en jij zijn nu vrienden");
    EXPECT_FALSE(sem.Reads("ja zegt"));
}

TEST_F(SocialTest, WhoAcceptsAnInvitationTooLateReadsThatItIsGone) {
    const std::string liekes = TokenOf("lieke", "vlieger"), semsId = sem.Get<IUserManager>()->LoggedinUser()->id;
    sem.Go("footer.friends", "student_friends_tab");
    sem.Go("lieke.yes", "generic_modal");
    Ask(liekes, "POST", "/v3/friends/revoke", {{"friend_user_id", semsId}});
    sem.Tap("generic_modal.modal_button");
    sem.AwaitText("De uitnodiging van lieke is er niet meer");
    sem.Look("invitation_gone");
}

TEST_F(SocialTest, AChildSaysNoToAnInvitationWithOneTap) {
    sem.Open("footer.friends", "student_friends_tab");
    sem.Tap("lieke.no");
    sem.Until([&] { return sem.Get<FriendsPageModel>()->received_invitations->users.empty(); }, 300);
    sem.Step(30);
    EXPECT_FALSE(sem.Sees("generic_modal"));
    EXPECT_FALSE(sem.Sees("lieke.no"));
}

TEST_F(SocialTest, ATrophyIsCollectedOnceAndLeadsBackToItsCabinet) {
    sem.Open("footer.friends", "student_friends_tab");
    sem.Open("lieke.yes", "generic_modal");
    sem.Go("generic_modal.modal_button", "generic_modal");  // the third friend is worth one
    sem.Until([&] { return sem.Get<FriendsPageModel>()->received_invitations->users.empty(); }, 300);
    sem.Step(60);
    sem.Go("generic_modal.close", "student_friends_tab");
    sem.Open("footer.activity", "activity_home_screen");
    sem.Open("achievementsButton", "trophy_screen");
    EXPECT_TRUE(sem.Sees("collectContainer"));
    sem.Open("trophies.trophy_item", "achievements_achieved_modal");
    const int before = sem.Coins();
    sem.network->gone = true;
    sem.Tap("achievements_achieved_modal.modal_button");
    sem.AwaitText("Geen internet");
    sem.TapText("Stoppen");
    sem.Step(60);
    sem.network->gone = false;
    EXPECT_TRUE(sem.Reads("Munten ophalen")) << "who gives up has not collected them";
    sem.Tap("achievements_achieved_modal.modal_button");
    sem.Step(20);
    sem.Get<Bus>()->Publish("cmd://search/start");  // covers the box while its pouch shrinks
    sem.Step(120);
    sem.Go("search_screen.back", "achievements_achieved_modal.modal_quiet_button");
    sem.Step(60);
    sem.Until([&] { return sem.Coins() == before + 20; }, 300);
    sem.Look("collected");
    sem.Tap("achievements_achieved_modal.modal_quiet_button");
    sem.Step(60);
    EXPECT_FALSE(sem.Sees("collectContainer"));
    sem.network->gone = true;
    sem.Tap(*sem.Find("trophies")->Children()[2]);
    sem.Step(60);
    sem.network->gone = false;
    EXPECT_TRUE(sem.Find("achievement_modal.picture")->Get<Picture>()->sprite) << "its tile has it";
    sem.Look("locked");
    sem.Tap("achievement_modal.close");
    sem.Step(30);
    sem.Go("trophy_screen.back", "activity_home_screen");

    sem.ScrollTo("leaderBoardButton");
    sem.Open("leaderBoardButton", "leaderboard_screen");
    sem.Tap("SubjectDropdown");
    sem.Step(60);
    sem.Look("subjects");
    sem.Type(Key::Back);
    sem.Step(60);
    EXPECT_TRUE(sem.Sees("leaderboard_screen")) << "the list closes first";
    sem.Tap("SubjectDropdown");
    sem.Step(60);
    sem.TapText("Lezen");
    sem.AwaitText("meimaan");
    sem.Go("SearchButton", "student_friends_tab");
    sem.Open("footer.profile", "student_profile_tab");
}

TEST_F(SocialTest, AToastOpensItsMessageAboveTheOneThatIsBeingRead) {
    sem.Open("inbox", "inbox_screen");
    sem.TapText("lieke wil vrienden worden");
    sem.Step(60);
    const Json letter = {{"id", "900"},
                         {"type", "Message_FriendsRequest"},
                         {"subject", "noor wil vrienden worden"},
                         {"content", {{"other_user_username", "noor"}}}};
    sem.Get<Bus>()->Publish(App::Inbox::InboxSignals::cmd_WSS_Message_Received,
                            Json{{"type", "Message_Received"}, {"message_id", "900"}, {"inbox_message", letter},
                                 {"notification_text", letter["subject"]},
                                 {"for_user_id", sem.Get<IUserManager>()->LoggedinUser()->id}});
    sem.Step(30);
    sem.Tap("pushMessage");
    sem.Step(60);
    for (const bool isOneLeft : {true, false}) {
        sem.Type(Key::Back);
        sem.Step(30);
        EXPECT_EQ(sem.Sees("generic_modal"), isOneLeft);
    }
    EXPECT_TRUE(sem.Sees("inbox_screen"));
}

TEST_F(SocialTest, WhatStandsOnThePressedRowSinksHalfAsDeep) {
    const Vec2 upright = sem.stage.screen.pixels, onItsSide{upright.y, upright.x};
    sem.Open("inbox", "inbox_screen");
    for (const Vec2 window : {onItsSide, upright, onItsSide}) {
        sem.stage.screen.pixels = window;
        sem.Step(30);
        for (const Ref<Node>& row : sem.Find("rows")->Children()) {
            const float height = row->Get<RoundBevelEffect>()->BevelDistance();
            EXPECT_EQ(row->Find("content")->position.y, std::max(height, height / 2));
        }
    }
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

TEST(SocialOnItsSideTest, AnOpenLetterOffersATrophysCoinsUntilTheyAreCollected) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket", true, false, true});
    sem.LogIn();
    sem.Open("inbox", "inbox_screen");
    const Json trophy = {{"id", 1}, {"achieved", true}, {"title", "Maatjes"}, {"reward_coins", 20}};
    const auto inbox = sem.Get<App::Inbox::InboxMessagesModel>();
    inbox->GetModel({{"id", "new"}, {"type", "Message_AchievementAwarded"}, {"subject", "Nieuwe trofee: Maatjes"},
                     {"title", "Maatjes"}, {"content", trophy}}, true);
    const auto letter = inbox->GetByMessageId("new").As<App::Inbox::AchievementMessageModel>();
    for (const bool isCollected : {false, true}) {
        letter->content->reward_collected = isCollected;
        if (isCollected)
            sem.Get<Bus>()->Publish(ActivitySignals::cmd_Collected);
        else
            sem.Find("letter")->Get<App::Inbox::InboxLetter>()->ApplyModel(letter);
        sem.Step(5);
        EXPECT_EQ(sem.Sees("letter.pouch"), !isCollected);
        EXPECT_EQ(sem.Find("letter.heading")->Get<Text>()->text, "Maatjes");
    }
}

// Each tab and each box can be reached, and has all its words and pictures.
TEST(SocialOnItsSideTest, AChildLooksAtEverything) {
    for (const bool hasTablet : {false, true}) {
        Outside outside;
        Sightseer kuba(outside, {"pl", "kuba", "rakieta", hasTablet, false, true});
        kuba.LogIn();
        kuba.Step(60);
        kuba.Look("home");
        const auto bonus = kuba.Get<App::Mission::WeekendBonusModel>();
        kuba.Get<Bus>()->Publish("cmd://screenstack/load/screen", RouteTo("WeekendBonusModal", bonus->collect_modal));
        kuba.Step(60);
        kuba.Look("weekend_modal");
        kuba.Go("weekend_bonus_modal.modal_button", "footer");

        kuba.Open("footer.profile", "student_profile_tab");
        kuba.Open("inbox", "inbox_screen");
        const Json avatar = {{"image_url", kuba.Get<ProfileChildModel>()->avatar_url}};
        const auto inbox = kuba.Get<App::Inbox::InboxMessagesModel>();
        inbox->GetModel(
            {{"id", "new"}, {"type", "Message_AvatarsUnlocked"}, {"subject", "Nowe awatary!"},
             {"content", {{"new_in_shop", Json::array({avatar})}, {"new_in_profile", Json::array({avatar})}}}}, true);
        kuba.Get<Bus>()->Publish(App::Inbox::InboxSignals::cmd_Message_Popup_Show, inbox->GetByMessageId("new"));
        kuba.Step(60);
        kuba.Look("avatars_modal");
        kuba.Open("avatars_unlocked_modal.modal_button", "avatar_shop_grid");
        kuba.Open("frog.frame", "avatar_viewer_screen");
        kuba.Go("avatar_viewer_screen.back", "avatar_shop_grid");
        kuba.Open("tabPhysicalGoodies", "stickers", "presents");
        kuba.Open("stickers", "purchase_modal");
        kuba.Go("purchase_modal.close", "stickers");

        kuba.Open("footer.friends", "student_friends_tab");
        kuba.Open("footer.activity", "activity_home_screen");
        kuba.Open("achievementsButton", "trophy_screen");
        kuba.Open("trophies.trophy_item", "achievement_modal");
        kuba.Go("achievement_modal.close", "trophy_screen");
        kuba.Go("trophy_screen.back", "activity_home_screen");
        kuba.ScrollTo("leaderBoardButton");
        kuba.Open("leaderBoardButton", "leaderboard_screen");
        kuba.GoHome();
        kuba.Go("footer.profile", "student_profile_tab");
        kuba.Open("card.frame", "change_avatar_screen");
    }
}

}  // namespace Kelmo
