#include "backend/backend_test.h"

namespace Backend {

TEST_F(PlayTest, WhenAPlayBeganIsForgottenAfterAWeekAndItsAnswersStillCount) {
    Start("sums/tafels/1");
    const Json left = session;
    backend.Step(24h * 8);
    LogIn("sem", "raket");
    Start("sums/tafels/1");
    EXPECT_EQ(Database(DatabaseFile()).Run("SELECT * FROM beginning").size(), 1);

    session = left;
    Send(Form(session["questions"][0], true, false));
    EXPECT_EQ(Diary(), "sums 1/1 ");
}

TEST_F(PlayTest, AMistakeSpoilsOnlyThePlayInWhichItIsMade) {
    const auto flawlessLevels = [&] {
        return Database(DatabaseFile()).Run("SELECT sum(flawless) AS levels FROM diary").front().Int("levels");
    };
    for (const int expected : {0, 1}) {  // the first time, the level goes on where it was left
        Start("sums/tafels/1");
        Send(Form(session["questions"][0], false, false));
        Play("sums/tafels/1");
        EXPECT_EQ(flawlessLevels(), expected);
    }

    const Json card = Json::parse(Ask("POST", "/v3/card-missions/de-tafeldraak/0/start", "play_mode=").body);
    ahead = card["_pre_fetched_data_"];
    const std::string question = Ahead("QuizCardSession")["questions"][0]["id"];
    EXPECT_EQ(Post(card["answer_question"]["href"], "turn=0&is_correct=False&question_id=" + question), 200);
    Play(question.substr(0, question.rfind('/')));
    EXPECT_EQ(flawlessLevels(), 2);
}

}  // namespace Backend
