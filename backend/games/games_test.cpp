#include "backend/backend_test.h"

namespace Backend {
namespace {

struct GamesTest : PlayTest {
    int Coins() { return Ahead("PlayerData")["total_coins"]; }

    // Returns the coins that it has brought.
    int Report(const Json& game, const std::string& form) {
        const int before = Coins();
        const HttpReply reply = Ask("POST", game["level_completed"]["href"], form);
        EXPECT_EQ(reply.code, 200) << reply.body;
        ahead = Json::parse(reply.body)["_pre_fetched_data_"];
        return Coins() - before;
    }
};

TEST_F(GamesTest, ChestsHoldTheGamesInTurnWhichPayOnceAndNoMoreThanThereIs) {
    Start("sums/tafels/2");
    EXPECT_TRUE(Ahead("ChestReward").contains("runner"));
    const Json runner = Ahead("Runner");
    const std::string run = "level_index=0&level_won=True&earned_coins=999";
    EXPECT_EQ(Json::parse(Ask("POST", runner["level_completed"]["href"], run).body)["ok"], 0) << "before the chest";
    AnswerAll();
    EXPECT_EQ(Report(runner, run), 62);
    EXPECT_EQ(Report(runner, run), 0);

    Start("sums/breuken/2");
    EXPECT_EQ(Send(Form(session["questions"][0], true, false)).code, 200);
    Start("sums/breuken/2");
    EXPECT_TRUE(Ahead("ChestReward").contains("climber"));
    EXPECT_EQ(Ahead("Runner")["level_index"], 1);
    const Json climber = Ahead("Climber");
    AnswerAll();
    const int answered = 2 * int(session["questions"].size());  // since the break, as the app counts
    EXPECT_EQ(Report(climber, "level_height=34&level=1&coins=" + std::to_string(answered + 7)), 7);
    EXPECT_EQ(Report(climber, "level_height=99&level=1&coins=99"), 0);

    LogIn("noor", "kikker");
    EXPECT_EQ(Json::parse(Ask("POST", runner["level_completed"]["href"], run).body)["ok"], 0) << "another child's";
}

TEST_F(GamesTest, WhoPlaysALevelAgainMayRunAfterFiveRightAnswersInARow) {
    Start("sums/tafels/1");
    AnswerAll();
    Start("sums/tafels/1");
    const Json runner = Ahead("Runner");
    std::string offers;
    for (int i = 0; i < 8; ++i) {
        Send(Form(session["questions"][i], i != 1, false));
        offers += Ahead("Runner").is_object() && Ahead("Runner")["can_play_runner"] ? "!" : ".";
    }
    EXPECT_EQ(offers, ".....!..");
    EXPECT_EQ(Report(runner, "level_index=0&level_won=False&earned_coins=12"), 12);
    Start("sums/tafels/1");
    EXPECT_EQ(Ahead("Runner")["level_index"], 0) << "it was not won";
}

}  // namespace
}  // namespace Backend
