// Friends, messages, trophies, rankings, the shop and the goals, as two children meet them on the server.
#include "backend/backend_test.h"
#include "backend/inbox/inbox.h"

namespace Backend {

struct SchoolLifeTest : PlayTest {
    int Post(const std::string& path, const std::string& form = "") { return Ask("POST", path, form).code; }
    int Coins() { return Get("/v3/player")["total_coins"]; }
    Json Usernames(const Json& rows) {
        Json names = Json::array();
        for (const Json& row : rows) names.push_back(row["username"]);
        return names;
    }
    void Change(const std::string& statement) { Database(DatabaseFile().string()).Run(statement); }
    void Play(const std::string& level) {
        Start(level);
        AnswerAll();
    }
};

TEST_F(SchoolLifeTest, TwoChildrenBecomeFriendsAtOnceAndSeeEachOtherInTheRanking) {
    const std::string semsToken = token, sem = "friend_user_id=" + Get("/v3/me").value("id", "");
    Ears semsEars(SocketUrl());
    EXPECT_EQ(semsEars.Next(), "WssWelcome");
    LogIn("kuba", "rakieta");
    const std::string kubasToken = token, kuba = "friend_user_id=" + Get("/v3/me").value("id", "");
    EXPECT_EQ(Get("/v3/friends/search?q=se")["other_search_results"]["users"], Json::array()) << "another school";
    EXPECT_EQ(Post("/v3/friends/invite", sem), 404) << "an id is not enough";
    EXPECT_EQ(Usernames(Get("/v3/friends/search?q=Sem")["other_search_results"]["users"]), Json::array({"sem"}));

    Post("/v3/friends/invite", sem);
    Post("/v3/friends/accept", sem);
    EXPECT_EQ(Get("/v3/friends")["confirmed_friends"]["users"].size(), 2u) << "nobody accepts for the other";
    EXPECT_EQ(semsEars.Next(), "Message_Received");
    EXPECT_EQ(semsEars.Next(), "PreFetchedData");

    token = semsToken;
    const Json letter = Get("/v3/messages")["messages"].back();
    const std::string message = letter["delete_message"]["href"];
    EXPECT_EQ(letter["is_read"], false);
    Post(letter["mark_message_read"]["href"]);
    token = kubasToken;
    Post(message);
    token = semsToken;
    EXPECT_EQ(Get("/v3/messages")["messages"].back()["delete_message"]["href"], message) << "it is not kuba's";
    EXPECT_EQ(Get("/v3/messages")["messages"].back()["is_read"], true);

    Post("/v3/friends/accept", kuba);
    Play("sums/tafels/1");
    token = kubasToken;
    const Json rows = Get("/v3/activity/leaderboards/all/friends")["rankings"];
    const auto row = std::ranges::find_if(rows, [](const Json& one) { return one["username"] == "sem"; });
    ASSERT_NE(row, rows.end()) << rows;
    EXPECT_EQ((*row)["xp_number"], std::to_string(2 * session["questions"].size()));
}

TEST_F(SchoolLifeTest, RankingsNameNoStrangersChild) {
    Change("INSERT INTO account (id, username, password, name, language, avatar, grade, is_guest, coins, xp, gems) "
           "SELECT 999, 'mila', '', 'Mila', language, avatar, grade, 0, 0, 0, 0 FROM account WHERE username = 'sem'");
    const auto now = std::chrono::system_clock::to_time_t(Kelmo::TimeOfTests());
    Change("INSERT INTO payment VALUES (999, 'x', 0, 900000, 0, " + std::to_string(now) + ")");
    const Json top = Get("/v3/activity/leaderboards/all/top")["rankings"];
    EXPECT_EQ(top.size(), 10u);
    EXPECT_EQ(Usernames(top).dump().find("mila"), std::string::npos) << top;
}

TEST_F(SchoolLifeTest, AnAvatarIsPaidOnceAndNeedsItsCoinsAndItsLevel) {
    const auto buy = [&](const std::string& id) { return Post("/v3/shop/avatars/buy", "avatar_preset_id=" + id); };
    EXPECT_EQ(buy("frog"), 400);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 400);
    Change("UPDATE account SET coins = 2000");
    EXPECT_EQ(buy("dragon"), 400);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(buy("frog"), 200);
    EXPECT_EQ(Coins(), 1850);
    EXPECT_EQ(Post("/v3/profile/avatar", "avatar_preset_id=frog"), 200);
    EXPECT_EQ(Get("/v3/me")["avatar_3d_name"], "frog");
}

TEST_F(SchoolLifeTest, ATrophyIsWonByPlayingAndPaysOnce) {
    const std::string firstLevel = "/v3/activity/achievements/21/collect";
    EXPECT_EQ(Post(firstLevel), 400);
    Play("sums/tafels/1");
    const int before = Coins();
    EXPECT_EQ(Post(firstLevel), 200);
    EXPECT_EQ(Post(firstLevel), 200);
    EXPECT_EQ(Coins(), before + 20);
}

TEST_F(SchoolLifeTest, TheGoalOfADayIsFiveMinutesOfItsSubject) {
    LogIn("lieke", "vlieger");
    const std::string subject = Get("/v3/week-goal")["goal"]["skin_code"];
    const Json missions = Get("/v3/categories/" + (subject.empty() ? "sums" : subject) + "/all")["trainer_urls"];
    Start(std::string(missions.back()["href"]).substr(std::string_view("/v3/missions/").size()) + "/1");
    for (int minute = 0; minute < 5; ++minute) {
        EXPECT_EQ(Get("/v3/home")["mandatory_time_reached"], false) << minute;
        Send(Form(session["questions"][minute], true, false, "60000"));
    }
    EXPECT_EQ(Get("/v3/home")["mandatory_time_reached"], true);
}

TEST_F(SchoolLifeTest, SearchTellsMissionsFromSubjects) {
    std::map<std::string, std::string> places;
    const Json hits = Get("/v3/search/own/dieren")["search_results"];
    for (const Json& hit : hits)
        places[hit.value("content_type", "")] = hit.value("breadcrumb_title", "");
    ASSERT_EQ(places.size(), 2u);
    for (const auto& [type, place] : places) EXPECT_EQ(place.empty(), type != "Trainer") << type;
}

TEST_F(SchoolLifeTest, GoalAndWeekendBonusAreEarnedByPlayingAndWhatIsForgottenIsKept) {
    const auto nextDay = [&] {
        backend.Step(24h);
        LogIn("sem", "raket");
    };
    while (Get("/v3/weekend-bonus")["days_until_weekend"] != 7) nextDay();  // a Saturday
    Get("/v3/messages");
    Post("/v3/week-goal/claim");
    EXPECT_EQ(Post("/v3/weekend-bonus/collect"), 400);
    EXPECT_EQ(Coins(), 0);

    const std::string subject = Get("/v3/week-goal")["goal"]["skin_code"];
    const Json missions = Get("/v3/categories/" + (subject.empty() ? "sums" : subject) + "/all")["trainer_urls"];
    const std::string mission = missions.back()["href"];
    for (int answers = 0; answers < 30; answers += int(session["questions"].size())) {
        Start(mission.substr(std::string_view("/v3/missions/").size()) + "/1");
        for (const Json& question : session["questions"]) Send(Form(question, true, false, "60000"));
    }
    EXPECT_EQ(Get("/v3/week-goal")["goal"]["is_accomplished"], true);
    const int before = Coins();
    Post("/v3/weekend-bonus/collect");
    Post("/v3/weekend-bonus/collect");
    EXPECT_EQ(Coins(), before + 40);

    nextDay();
    nextDay();
    EXPECT_EQ(Get("/v3/week-goal")["goal"]["percentage_completed"], 0);
    EXPECT_NE(Get("/v3/messages").dump().find("Message_AwardUncollectedCoins"), std::string::npos);
    Post("/v3/week-goal/claim");
    EXPECT_EQ(Coins(), before + 40 + 75);
}

}  // namespace Backend
