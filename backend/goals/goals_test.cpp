#include "backend/backend_test.h"

namespace Backend {

namespace {

struct GoalsTest : PlayTest {
    // Both goals can then be played towards by sums, for two days.
    void AwaitSaturdayOfSums(const std::string& name, const std::string& password) {
        backend.StepTo(5, 12, "sums");
        LogIn(name, password);
    }

    void ReachBoth() {
        for (int answers = 0; answers < 30; answers += int(session["questions"].size())) {
            Start("sums/tafels/1");
            backend.Step(std::chrono::minutes(session["questions"].size()));  // answers may all come at the end
            for (const Json& question : session["questions"]) Send(Form(question, true, false, "60000"));
        }
    }
};

TEST_F(GoalsTest, ThatOfADayIsFiveMinutesOfTheSubject) {
    AwaitSaturdayOfSums("lieke", "vlieger");
    Start("sums/tafels/1");
    const auto claimAMinute = [&](int question) {
        EXPECT_EQ(Get("/v3/home")["mandatory_time_reached"], false) << question;
        Send(Form(session["questions"][question], true, false, "60000"));
    };
    for (int question = 0; question < 5; ++question) claimAMinute(question);  // and no time has passed
    for (int question = 5; question < 10; ++question) {
        backend.Step(1min);
        claimAMinute(question);
    }
    EXPECT_EQ(Get("/v3/home")["mandatory_time_reached"], true);
}

TEST_F(GoalsTest, WhereTheyComeFirstTheNextMissionCountsForThem) {
    AwaitSaturdayOfSums("lieke", "vlieger");
    Play("clock/half-en-kwart/1");
    const auto next = [this] {
        Start("sums/tafels/3");
        return session["suggested_mission"]["href"].get<std::string>();
    };
    EXPECT_EQ(next().find("/v3/missions/sums/"), 0u);
    Post("/v3/week-goal/skip");
    EXPECT_EQ(next(), "/v3/missions/clock/half-en-kwart/2");
}

TEST_F(GoalsTest, AreReachedByPlayingAndWhatIsForgottenIsKept) {
    AwaitSaturdayOfSums("sem", "raket");
    Get("/v3/messages");
    for (const char* reward : {"/v3/week-goal/claim", "/v3/weekend-bonus/collect"}) EXPECT_EQ(Post(reward), 200);
    EXPECT_EQ(Coins(), 0) << "nothing has been earned";

    const auto isGolden = [this](const char* mission) { return Get(mission)["is_fancy_chest"]; };
    EXPECT_EQ(isGolden("/v3/missions/sums/tafels"), true) << "the goal is at stake";
    EXPECT_EQ(isGolden("/v3/missions/clock/half-en-kwart"), false);
    ReachBoth();
    EXPECT_EQ(Get("/v3/week-goal")["goal"]["is_accomplished"], true);
    EXPECT_EQ(isGolden("/v3/missions/sums/tafels"), false);
    const int before = Coins();

    backend.Step(48h);
    LogIn("sem", "raket");
    EXPECT_EQ(Get("/v3/weekend-bonus")["status"], "completed");
    for (int taps = 0; taps < 2; ++taps) EXPECT_EQ(Post("/v3/weekend-bonus/collect"), 200);
    EXPECT_EQ(Coins(), before + 40);
    EXPECT_EQ(Get("/v3/weekend-bonus")["status"], "waiting");

    EXPECT_EQ(Get("/v3/week-goal")["goal"]["percentage_completed"], 0);
    Get("/v3/home");
    EXPECT_NE(Get("/v3/messages").dump().find("Message_AwardUncollectedCoins"), std::string::npos);
    Post("/v3/week-goal/claim");
    EXPECT_EQ(Coins(), before + 40 + 75);
}

TEST_F(GoalsTest, OnceCollectedLeaveTheirPlaceOnTheHomeToTheWeekendBonus) {
    AwaitSaturdayOfSums("sem", "raket");
    const auto place = [this](const char* goal) { return Get(goal)["ranking"]; };
    const Json first = place("/v3/week-goal");
    EXPECT_NE(place("/v3/weekend-bonus"), first);
    ReachBoth();
    for (const char* reward : {"/v3/weekend-bonus/collect", "/v3/week-goal/claim"}) Post(reward);
    EXPECT_EQ(place("/v3/weekend-bonus"), first);
    EXPECT_EQ(place("/v3/week-goal"), 0);
}

}  // namespace
}  // namespace Backend
