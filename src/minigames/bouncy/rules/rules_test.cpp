#include "minigames/bouncy/rules/channel.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::BouncySums {

namespace {

struct BouncyRules : testing::Test {
    void Start(std::vector<int> tables) { Play(Make<MultiplicationGameModel>(std::move(tables))); }
    void Play(const Ref<MultiplicationGameModel>& game) {
        channel->Connect(app.stage.clock, preferences);
        channel->OnStartGame(game);
    }

    Ref<BouncySumsQuestion> AnswerOnBeat(int beat) {
        const Ref<BouncySumsQuestion> sum = channel->CurrentQuestion();
        channel->CurrentBeat = beat;
        sum->TryAddToAnswer(sum->answer);
        channel->OnQuestionAnswered(*sum);
        return sum;
    }

    TestApp app;
    const Ref<Preferences> preferences = Make<Preferences>(":memory:");
    const Ref<BouncySumsChannel> channel = app.assets.Get<BouncySumsChannel>("bouncy_channel");
};

TEST_F(BouncyRules, AsksEasyMiddlingAndHardInTurnAndEachSumOnce) {
    Start({7});
    std::vector<float> scores;
    std::set<std::string> asked;
    for (int i = 0; i < 10; ++i, channel->OnReadyForQuestion()) {
        const Ref<BouncySumsQuestion> sum = AnswerOnBeat(9);
        scores.push_back(sum->score);
        asked.insert(sum->RealPrompt());
    }
    EXPECT_LE(scores[0], 4);
    EXPECT_EQ(scores[1], std::clamp(scores[1], 8.0f, 12.0f));
    EXPECT_GE(scores[2], 12);
    EXPECT_EQ(asked.size(), 10u);
    EXPECT_TRUE(asked.contains("4x7=28"));
    EXPECT_EQ(channel->Score, 82);
}

TEST_F(BouncyRules, AWrongSumComesBackOnceAfterTwoOthers) {
    Start({});
    const Ref<BouncySumsQuestion> wrong = channel->CurrentQuestion();
    for (int twice = 0; twice < 2; ++twice) {
        EXPECT_FALSE(wrong->TryAddToAnswer("0"));
        channel->OnWrongNumberPressed(0);
    }
    AnswerOnBeat(9);
    EXPECT_FALSE(channel->Answers.at(0).is_correct);
    EXPECT_EQ(channel->Score, wrong->score * 10) << "all ten tables are played";
    for (const bool isBack : {false, false, true, false}) {
        channel->OnReadyForQuestion();
        EXPECT_EQ(channel->CurrentQuestion() == wrong, isBack);
    }
}

TEST_F(BouncyRules, TheEasiestSumIsWorthAPointToo) {
    Start({1});
    EXPECT_EQ(channel->Points(), 0);
    AnswerOnBeat(9);
    EXPECT_EQ(channel->Points(), 1);
    EXPECT_LT(channel->Score, 1);
}

TEST_F(BouncyRules, EachGameBeginsWithAnEasySum) {
    const auto game = Make<MultiplicationGameModel>(std::vector{7});
    Play(game);
    AnswerOnBeat(9);
    Play(game);
    EXPECT_LE(channel->CurrentQuestion()->score, 4);
}

TEST_F(BouncyRules, AWrongDigitCostsABeat) {
    Start({7});
    channel->OnAnsweringModeEnabled(true);
    EXPECT_TRUE(channel->IsAnswering());
    channel->OnWrongNumberPressed(0);
    EXPECT_FALSE(channel->IsAnswering());
    channel->OnBeat({});
    EXPECT_TRUE(channel->IsAnswering());
}

TEST_F(BouncyRules, SpeedsUpAfterFastAnswersAndRunsOfThree) {
    const std::tuple<float, int, int, bool> cases[] = {
        {110, 9, 1, true}, {110, 10, 1, false}, {110, 10, 3, true}, {125, 9, 3, false}};
    for (const auto& [bpm, beat, streak, speedsUp] : cases) {
        Start({3});
        channel->OnBeat({.Bpm = bpm});
        channel->Streak = streak;
        EXPECT_EQ(AnswerOnBeat(beat)->SpeedChange == ESpeedChange::SpeedUp, speedsUp)
            << bpm << " " << beat << " " << streak;
    }
}

TEST_F(BouncyRules, EndsOnceAndKeepsABetterScoreOfAnEarlierRun) {
    preferences->Set(BouncySumsGameModel::HighScoreKey, 500);
    int ends = 0;
    channel->GameEnded.Add(*preferences, [&] { ++ends; });
    Start({7});
    app.stage.Step(61);
    channel->OnBeat({});
    EXPECT_EQ(ends, 0) << "the last sum may still be answered";
    AnswerOnBeat(20);
    channel->OnBeat({});
    channel->OnGameEnded();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(preferences->Int(BouncySumsGameModel::HighScoreKey), 500);
}

}  // namespace

}  // namespace Kelmo::BouncySums
