#include "backend/secrets.h"
#include "mission/session/quiz_session_manager.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct SessionTest : testing::Test {
    SessionTest() {
        cache->isFast = true;
        app.graph.Provide<IImageDownloader>(cache, "Questions");
        app.graph.Provide<IAudioDownloader>(cache, "Questions");
        app.graph.Provide<IFallbackImageDownloader>(cache, "_QuestionsL2");
        app.graph.Provide<IFallbackAudioDownloader>(cache, "_QuestionsL2");
        app.LogIn();
        session = app.graph.Get<QuizSessionManager>();
    }

    Ref<QuizModel> Quiz(const std::string& level) {
        Ref<QuizModel> quiz;
        app.data->GET<QuizModel>(Make<GETRequest>("/v3/missions/" + level), [&](const Ref<QuizModel>& loaded) { quiz = loaded; });
        app.Until([&] { return bool(quiz); }, 10);
        return quiz;
    }

    void Start(const std::string& level) {
        bool hasStarted = false;
        session->StartQuiz(Quiz(level), [&] { hasStarted = true; });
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

    OnlineApp app;
    const Ref<TestCache> cache = Make<TestCache>();
    Ref<QuizSessionManager> session;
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

}  // namespace
}  // namespace Kelmo::App::Mission
