#include "core/modelizer.h"
#include "minigames/feeder/round/game_channel.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {

namespace {

struct FeederRound : testing::Test {
    void Start(const char* questions) {
        const auto mode = Make<GameMode>();
        Modelizer modelizer;
        const std::string session = FormatText(R"({{"questions": [{0}]}})", questions);
        LearningGameQuestionModel::Of(session, modelizer)->SetWords(mode->words);
        game->EndGame.Add(*score, [this] { heard += "end "; });
        answers->ThirdEmpty.Add(*score, [this] { heard += "belt "; });
        answers->PhonemeCompleted.Add(*score, [this](const std::string& group) { heard += group + " "; });
        game->OnStartGame(mode, app.stage.clock);
    }

    TestApp app;
    const Ref<MonsterFeederGameChannel> game = app.assets.Get<MonsterFeederGameChannel>("feeder_game");
    const Ref<MonsterFeederAnswerChannel> answers = app.assets.Get<MonsterFeederAnswerChannel>("feeder_answers");
    const Ref<MonsterFeederScoreChannel> score = app.assets.Get<MonsterFeederScoreChannel>("feeder_score");
    std::string heard;
};

TEST_F(FeederRound, RecordsEachAttemptAndEndsOnceWithItsLastWord) {
    Start(R"({"id": "1", "question": "h__s", "answers": [{"answer": "ui"}]})");
    const Ref<FeedableItemModel> word = answers->GetFirstAnswers(10).at(0);  // although it does not fit
    EXPECT_EQ(word->Answer(), "huis");
    EXPECT_EQ(word->Hint(), "h<color=#811D30>ui</color>s");

    app.stage.Step(1.5f);
    EXPECT_FALSE(answers->CheckAnswer(*word, "UI"));
    answers->AddAnswerToBatch(word, false);
    app.stage.Step(0.25f);
    EXPECT_TRUE(answers->CheckAnswer(*word, "ui"));
    answers->TriggerAnsweredCorrectly(word);
    game->OnEndGame();

    EXPECT_EQ(heard, "ui end ");
    ASSERT_EQ(answers->batchAnswers.size(), 2u);
    EXPECT_EQ(answers->batchAnswers[0].answer_time_in_ms, 1500);
    EXPECT_EQ(answers->batchAnswers[1].answer_time_in_ms, 250);
    EXPECT_TRUE(answers->batchAnswers[1].is_correct);
}

TEST_F(FeederRound, FillsABeltByWidthAndAsksForAnotherWhenAThirdIsEmpty) {
    Start(R"({"question": "ó_ó", "answers": [{"answer": "a"}, {"answer": "b"}, {"answer": "c"}, {"answer": "d"},
                                             {"answer": "e"}, {"answer": "f"}]})");
    const auto belt = answers->GetFirstAnswers(4 * 272);
    ASSERT_EQ(belt.size(), 3u);
    answers->CheckAnswer(*belt[0], belt[0]->choice);
    EXPECT_EQ(heard, "");
    answers->CheckAnswer(*belt[1], belt[1]->choice);
    EXPECT_EQ(heard, "belt ");
}

TEST_F(FeederRound, WithoutWordsEndsAtOnceAndBeginsWithNoScore) {
    score->OnMonsterFed(0, 0);
    Start("");
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(score->Score, 0);
}

TEST_F(FeederRound, ScoresByStreakAndMistakes) {
    const std::tuple<int, int, float> cases[] = {{-3, 0, 4.097f}, {0, 0, 14.286f}, {5, 0, 41.486f}, {2, 1, 13.023f}};
    for (const auto& [streak, mistakes, points] : cases)
        EXPECT_NEAR(score->GetMonsterScore(streak, mistakes), points, 0.001);
}

TEST(AnswerBatch, RoundsHalvesToEvenAndKeepsTheNumbersOfItsAnswers) {
    AnswerBatch batch{.score = 12.5f, .answers = {{.question_id = "a"}, {}, {.is_correct = true, .question_id = "c"}}};
    TextMap form = batch.RequestTo(*Make<ApiAction>("/answers"))->action->params;
    EXPECT_EQ(form["score"], "12");
    EXPECT_FALSE(form.Find("answers-1-is_correct"));
    EXPECT_EQ(form["answers-2-is_correct"], "true");
    batch.score = 13.5f;
    EXPECT_EQ(batch.RequestTo(*Make<ApiAction>("/answers"))->action->params["score"], "14");
}

}  // namespace

}  // namespace Kelmo
