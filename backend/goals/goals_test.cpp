#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, TheGoalOfADayIsFiveMinutesOfItsSubject) {
    LogIn("lieke", "vlieger");
    const std::string subject = Get("/v3/week-goal")["goal"]["skin_code"];
    const Json missions = Get("/v3/categories/" + (subject.empty() ? "sums" : subject) + "/all")["trainer_urls"];
    Start(std::string(missions.back()["href"]).substr(std::string_view("/v3/missions/").size()) + "/1");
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

TEST_F(PlayTest, GoalAndWeekendBonusAreEarnedByPlayingAndWhatIsForgottenIsKept) {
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
        backend.Step(std::chrono::minutes(session["questions"].size()));  // answers may all come at the end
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
