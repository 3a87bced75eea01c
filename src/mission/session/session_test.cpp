#include "testing/mission_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct SessionTest : testing::Test {
    void Start(const std::string& level) {
        bool hasStarted = false;
        session->StartQuiz(app.Quiz(level), [&] { hasStarted = true; });
        app.Until([&] { return hasStarted; }, 10);
        session->ShowCurrentQuestion();
    }

    void Answer(bool isCorrect) {
        bool isDone = false;
        const Ref<AnswerActionParameters> answer = session->shownQuestion->context->answerAction;
        answer->is_correct = isCorrect;
        app.Step(60);
        session->AnswerQuestion(answer, [&] { isDone = true; });
        app.Until([&] { return isDone; }, 200);
        if (!session->session->ended) session->ShowCurrentQuestion();
    }

    MissionApp app;
    const Ref<QuizSessionManager> session = app.graph.Get<QuizSessionManager>();
};

TEST_F(SessionTest, CountsAlongWithTheServerUntilTheMissionEnds) {
    Start("sums/tafels/1");
    EXPECT_EQ(session->playlist->NumberOfQuestions(), 10);
    Answer(false);
    for (int i = 0; i < 9; ++i) Answer(true);
    EXPECT_FALSE(session->session->ended);
    EXPECT_TRUE(session->CurrentQuiz->is_in_progress());
    Answer(true);

    const QuizSessionModel& score = *session->session;
    EXPECT_TRUE(score.ended);
    EXPECT_EQ(score.correct_count, 10);
    EXPECT_EQ(score.incorrect_count, 1);
    EXPECT_EQ(score.points, 20);
    EXPECT_EQ(score.coins_sqp, 20);
    EXPECT_EQ(score.weeklyGemState->progressDelta, 11);
    EXPECT_EQ(session->progressState->bonusses.size(), 2u);
    EXPECT_EQ(session->suggested_mission->model->MissionPath(), "sums/tafels/2");
    EXPECT_TRUE(session->CurrentQuiz->is_completed());
    EXPECT_FALSE(session->going_to_a_new_mission);

    Json player;
    app.graph.Get<IApiService>()->GET("/v3/player", [&](const Json& reply) { player = reply; }, nullptr);
    app.Until([&] { return !player.is_null(); }, 10);
    int coins = score.coins_sqp;
    for (const Ref<BonusModel>& bonus : session->bonusses) coins += bonus->coins;
    EXPECT_EQ(player["total_coins"], coins);
    EXPECT_EQ(player["total_xp"], score.points);
}

TEST(ChestRewardModel, HoldsOneThing) {
    const struct {
        const char* reply;
        int coins;
        bool hasRunner, hasClimber;
    } cases[] = {
        {R"({"coins": 25})", 25, false, false},
        {R"({"runner": {}})", 0, true, false},
        {R"({"coins": 25, "climber": {}})", 0, false, true},
        {R"({"runner": {}, "climber": {}})", 0, false, false},
        {R"({"coins": 5, "runner": null})", 5, false, false},
    };
    ChestRewardModel chest;
    for (const auto& [reply, coins, hasRunner, hasClimber] : cases) {
        const Json data = Json::parse(reply);
        chest.OnBeforeModelize();
        Fill(chest, data);
        chest.OnModelized(data);
        EXPECT_EQ(chest.coins, coins) << reply;
        EXPECT_EQ(bool(chest.runner), hasRunner) << reply;
        EXPECT_EQ(bool(chest.climber), hasClimber) << reply;
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
