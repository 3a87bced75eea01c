/*
 * Plays whole splash battles against a running backend and checks what each side is shown. A test
 * logs in as one player, finds its row against an opponent by display name, and posts to the
 * addresses that the row and the reply to a start contain. Both players share one backend, so a
 * test changes sides by logging in as the other. Time passes only as far as backend.Step moves the
 * clock, which makes deadlines of days testable.
 */
#include "backend/backend_test.h"
#include "backend/splash/test_experience.h"

namespace Backend {
namespace {

// The ready-made parent against its child Sem, or either against a robot.
struct SplashTest : BackendTest {
    SplashTest() { GrantExperience(backend); }

    // Asking /v3/me is what sets off the grant of experience. After a bare login as "sem", battles
    // can still be locked.
    void BecomeChild() {
        LogIn("sem", "raket");
        Get("/v3/me");
    }
    void BecomeParent() { LogIn("marit", "vuurtoren"); }

    Json Post(const Json& action, const std::string& form = "") {
        return Json::parse(Ask("POST", action.at("href"), form).body);
    }
    // Gives the first row with that name, which matters when a finished battle and its rematch are
    // both listed. Without a row the status is "none", so a test can expect absence instead of
    // failing on a missing key.
    Json Row(const std::string& opponent) {
        const Json list = Get("/v3/game/splash-battle");
        for (const Json& item : list.at("battles"))
            if (item.at("display_name") == opponent) return item;
        return {{"status", "none"}};
    }
    Json Say(const Json& turn, int index, int points, int milliseconds = 0) {
        return Post(turn.at("answer_question"),
                    "question_index=" + std::to_string(index) + "&answer_time_in_ms=" + std::to_string(milliseconds) +
                        "&calculated_xp=" + std::to_string(points) + "&is_correct=" + (points ? "True" : "False"));
    }
    // The points for each answer, 0 for a wrong one. Gives the last reply.
    Json Play(const std::string& opponent, std::vector<int> points, int milliseconds = 0) {
        const Json turn = Post(Row(opponent).at("start"));
        Json reply;
        for (int i = 0; i < std::ssize(points); ++i) reply = Say(turn, i, points[i], milliseconds);
        return reply;
    }
};

TEST_F(SplashTest, WaitsForDaysAndBothHearTheSameResult) {
    BecomeParent();
    const std::string parent = Get("/v3/me").at("display_name");
    EXPECT_EQ(Play("Sem", {10, 10, 0, 10, 10})["battle"]["status"], "waiting");
    EXPECT_FALSE(Post(Row("Sem")["start"]).contains("questions"));

    backend.Step(72h);
    Restart();
    BecomeChild();
    EXPECT_EQ(Row(parent)["status"], "challenged");
    EXPECT_NE(Get("/v3/messages").dump().find("Message_SplashBattleChallenge\""), std::string::npos);
    // 9000 is cut to 20, so the child gets 20 + 0 + 0 + 20 + 5 = 45, against 10 + 10 + 0 + 10 + 10
    // = 40 for the parent.
    const Json end = Play(parent, {9000, 0, 0, 20, 5});
    EXPECT_EQ(end["progress"]["session_points"], 45) << "an answer is worth 20 at most";
    EXPECT_EQ(end["progress"]["am_i_winner"], true);
    EXPECT_EQ(end["completed_battle"]["status"], "completed");
    EXPECT_EQ(end["battle"]["status"], "challenge");
    const Json rematch = Post(end["battle"]["start"]);
    for (int i = 0; i < 5; ++i) Say(rematch, i, 10);

    BecomeParent();
    // Two battles with Sem are open to the parent now. The finished one comes first, and once it
    // is acknowledged, the rematch that the child has already played shows as "challenged".
    const Json result = Post(Row("Sem")["acknowledge_result"]);
    EXPECT_EQ(result["am_i_winner"], false);
    EXPECT_EQ(result["opponent_answer_stats"]["session_points"], 45);
    EXPECT_EQ(result["battle"]["status"], "challenged");
}

TEST_F(SplashTest, OfEqualPointsTheQuickerAnswersWin) {
    const struct {
        int milliseconds, theOthers;
        bool wins, theOtherWins;
    } cases[] = {{1999, 2000, true, false}, {2000, 1999, false, true}, {2000, 2000, true, true}};
    BecomeParent();
    const std::string parent = Get("/v3/me").at("display_name");
    for (const auto& [milliseconds, theOthers, wins, theOtherWins] : cases) {
        BecomeParent();
        // Both sides get three right answers of 10, so 30 points each, and only the times differ.
        Play("Sem", {0, 10, 0, 10, 10}, milliseconds);
        BecomeChild();
        const Json end = Play(parent, {10, 10, 10, 0, 0}, theOthers)["progress"];
        EXPECT_EQ(end["am_i_winner"], theOtherWins);
        BecomeParent();
        const Json result = Post(Row("Sem")["acknowledge_result"]);
        EXPECT_EQ(result["am_i_winner"], wins) << milliseconds;
        const char* const reason = wins == theOtherWins ? "" : "Gelijk! De snelste wint";
        for (const Json& told : {end, result}) EXPECT_EQ(told["reason"], reason) << milliseconds;
    }
}

TEST_F(SplashTest, WhoeverIsChallengedFindsTheBattleOpen) {
    const auto state = [&] {
        const Json home = Get("/v3/home");
        for (const Json& sent : home["_pre_fetched_data_"])
            if (sent["data"]["type"] == "FeatureUnlocking")
                for (const Json& feature : sent["data"]["features"])
                    if (feature["code"] == "splash-battle") return feature["state"].get<std::string>();
        return std::string();
    };
    // Not BecomeChild, which would grant the experience and so open battles before the challenge
    // can.
    LogIn("sem", "raket");
    EXPECT_EQ(state(), "locked");
    BecomeParent();
    const std::string parent = Get("/v3/me").at("display_name");
    Play("Sem", {10, 10, 10, 10, 10});
    LogIn("sem", "raket");
    EXPECT_EQ(state(), "unlocked");
    EXPECT_EQ(Play(parent, {20, 20, 20, 20, 20})["progress"]["am_i_winner"], true);
}

TEST_F(SplashTest, OnlyWhoHasBattlesCanBeChallenged) {
    BecomeParent();
    Get("/v3/me");
    EXPECT_EQ(Row("Sem")["status"], "challenge");
    EXPECT_EQ(Row("Guus")["status"], "none") << "his home has the language programme only";
}

TEST_F(SplashTest, ARobotPlaysAlsoAfterARestartAndAnswersCountOnce) {
    BecomeChild();
    const int coins = Coins();
    const Json turn = Post(Row("Bliep")["start"]);
    // Of these nine posts five count: 0 and 4 are repeated, 3 comes once too early, and 5 lies
    // past the last question, as they run from 0 to 4.
    for (const int index : {0, 0, 3, 1, 2, 3, 4, 4, 5}) Say(turn, index, 10);
    EXPECT_EQ(Coins(), coins + 10);
    EXPECT_NE(Diary().find("5/5"), std::string::npos) << Diary();
    EXPECT_EQ(Row("Bliep")["status"], "waiting");
    Restart();
    // The restart has lost the timer that would wake the robot, but not the deadline in the
    // database, and 21 seconds take the clock past that.
    backend.Step(21s);
    EXPECT_EQ(Post(Row("Bliep")["acknowledge_result"])["opponent_answer_stats"]["quiz_results"].size(), 5u);
    EXPECT_EQ(Row("Bliep")["status"], "challenge");
}

TEST_F(SplashTest, WhoLeavesItsTurnForADayLosesAndStrangersCannotBeChallenged) {
    BecomeChild();
    Play("Bliep", {20, 20, 20, 20});
    backend.Step(20min);
    EXPECT_EQ(Row("Bliep")["status"], "in_progress");
    backend.Step(24h);
    BecomeChild();
    // The child had given four of five answers. Its turn is closed for it, yet the robot still has
    // to play, hence "waiting" and no result.
    EXPECT_EQ(Row("Bliep")["status"], "waiting");
    EXPECT_EQ(Row("Bliep")["status_message"], "Je tijd was om");
    backend.Step(21s);
    const Json result = Post(Row("Bliep")["acknowledge_result"]);
    EXPECT_EQ(result["am_i_winner"], false);
    EXPECT_EQ(result["reason"], "Je tijd was om") << "since it has more points";

    for (const char* battle : {"-12/1", "-2/7", "999/1"})
        EXPECT_EQ(Ask("POST", std::string("/v3/splash-battles/") + battle + "/start").code, 400) << battle;
}

TEST_F(SplashTest, AChallengeThatNobodyTakesUpLapsesAndBothHearWhoWasTooLate) {
    BecomeParent();
    const std::string parent = Get("/v3/me").at("display_name");
    Play("Sem", {0, 0, 0, 0, 0});
    EXPECT_EQ(Row("Sem")["status"], "waiting");
    backend.Step(15 * 24h);
    BecomeParent();
    EXPECT_EQ(Row("Sem")["status"], "result_available");
    const Json result = Post(Row("Sem")["acknowledge_result"]);
    EXPECT_EQ(result["am_i_winner"], true);
    EXPECT_EQ(result["reason"], "De tijd van Sem was om");

    Play("Sem", {20});
    backend.Step(25h);
    BecomeChild();
    // The child has not yet seen the end of the battle that lapsed, and that row comes first. Only
    // after this does its row show the battle that the parent left after one answer.
    Post(Row(parent)["acknowledge_result"]);
    EXPECT_EQ(Row(parent)["status_message"], "Was te laat!");
    EXPECT_EQ(Post(Row(parent)["start"])["reason"], "De tijd van " + parent + " was om");
}

TEST_F(SplashTest, ARightAnswerIsWorthAsMuchExperienceAsInAMission) {
    BecomeChild();
    const int xp = Get("/v3/player")["total_xp"];
    Play("Bliep", {20, 0, 5});
    // Two right answers at 2 experience each. That one brought 20 points and the other 5 makes no
    // difference.
    EXPECT_EQ(Get("/v3/player")["total_xp"], xp + 2 * 2);
}

TEST_F(SplashTest, ABattleThatAnOlderVersionHasStoredGoesOn) {
    BecomeChild();
    Play("Bliep", {20, 20});
    // Takes fields out of the stored state, one of them from the second answer only, so reading it
    // has to manage without them.
    Engine::Database(DatabaseFile().string())
        .Run("UPDATE splash_battle SET state = json_remove(state, '$.number', '$.first.hasSeenResult', "
             "'$.first.results[1].coins')");
    EXPECT_EQ(Ask("GET", "/v3/home").code, 200);
    EXPECT_EQ(Row("Bliep")["status"], "in_progress");
}

}  // namespace
}  // namespace Backend
