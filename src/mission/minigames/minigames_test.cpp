#include "core/signals/game_signals.h"
#include "mission/minigames/climber_manager.h"
#include "mission/minigames/lane_chooser_model.h"
#include "mission/minigames/runner_manager.h"
#include "testing/mission_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

class Games : public Object {
    DESCRIBED
public:
    void Load() { told += "load "; }
    void Run() { told += "run "; }
    void Climb() { told += "climb "; }
    void GoOn() { told += "on "; }
    std::string told;
};
DESCRIBE(Games,
    on<&T::Load>(GameSignals::cmd_lane_chooser_load, ClimberSignals::cmd_Play),
    on<&T::Run>(GameSignals::cmd_lane_chooser_question_proxy_show),
    on<&T::Climb>(GameSignals::cmd_climber_question_proxy_show),
    on<&T::GoOn>(GameSignals::cmd_lane_chooser_next))

struct FinishedClimb : IClimberGame {
    int Metres() const override { return 12; }
    int CoinCount() const override { return 7; }
    float TimeRemaining() const override { return 0; }
    float GameTime() const override { return 60; }
};

struct MiniGamesTest : testing::Test {
    MiniGamesTest() { app.bus->Register(*games); }

    std::string Posted() {  // the last form
        app.Step();
        return app.network->sent.back().body;
    }

    MissionApp app;
    const Ref<Games> games = Make<Games>();
    const Ref<RunnerManager> runner = app.graph.Get<RunnerManager>();
    const Ref<ClimberManager> climber = app.graph.Get<ClimberManager>();
};

TEST_F(MiniGamesTest, AGameBeginsAsSoonAsItIsInMemory) {
    runner->Play();
    EXPECT_TRUE(app.hud->isSpinning);
    app.bus->Publish(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory, "IceClimberScene");
    EXPECT_EQ(games->told, "load ") << "that was the other one";
    app.bus->Publish(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory, "RunnerGame");
    EXPECT_FALSE(app.hud->isSpinning);
    climber->Play(false);
    app.bus->Publish(ClimberSignals::cmd_Close);
    climber->Play(false);
    EXPECT_EQ(games->told, "load run climb load ");
}

TEST_F(MiniGamesTest, WhoIsTiredOfWaitingForAGameGoesOnWithout) {
    runner->Play();
    app.hud->Abort();
    climber->Play(false);
    app.hud->Abort();
    EXPECT_EQ(games->told, "load on load on ");
}

TEST_F(MiniGamesTest, ResultsGoToTheServer) {
    runner->level_completed = climber->level_completed = Make<ApiAction>("/v3/games");
    runner->can_play_runner = true;
    runner->CopyState();
    app.bus->Publish(SignalsThreeWayQ::cmd_Coin_Collected);
    runner->PostLaneChooserLevelCompleted(false);
    EXPECT_EQ(Posted(), "level_index=0&level_won=False&earned_coins=1");
    EXPECT_FALSE(runner->can_play_runner);

    climber->PostClimberLevelCompleted(FinishedClimb());
    app.Step(5);
    EXPECT_EQ(Posted(), "level_height=12&level=0&coins=7");
}

TEST_F(MiniGamesTest, ALateReplyCostsNoCoinsOfTheRunThatIsUnderWay) {
    runner->level_completed = Make<ApiAction>("/v3/games");
    runner->IsLoaded = true;
    runner->Play();
    app.bus->Publish(SignalsThreeWayQ::cmd_Coin_Collected);
    static_cast<IDataModel&>(*runner).OnModelized({});
    runner->PostLaneChooserLevelCompleted(true);
    EXPECT_TRUE(Posted().ends_with("earned_coins=1"));
}

TEST_F(MiniGamesTest, WrongAnswersAreCounted) {
    for (const bool isCorrect : {false, true, false, false}) runner->CountAnswer(isCorrect, false);
    EXPECT_EQ(runner->WrongAnswersQuiz, 3);
    EXPECT_EQ(runner->WrongAnswersQuizRow, 2);
    runner->CountAnswer(false, true);
    EXPECT_FALSE(runner->AnsweredWrong);
    EXPECT_EQ(runner->WrongAnswersQuizRow, 0);
}

TEST(LaneChooserModel, TakesOverAnOfferWithItsOwnCopyOfTheFeedback) {
    const auto offer = Make<LaneChooserModel>(), kept = Make<LaneChooserModel>();
    offer->level_index = 0;
    offer->feedback->question = "Was it fun?";
    kept->Update(*offer);
    offer->feedback->question.clear();
    EXPECT_EQ(kept->ToString(), "[LaneChooserModel: will_lane_chooser=True]");
    EXPECT_TRUE(kept->shouldAskForFeedback);
    EXPECT_EQ(kept->feedback->question, "Was it fun?");

    kept->Update(LaneChooserModel::Null());
    EXPECT_FALSE(kept->willLaneChooser || kept->shouldAskForFeedback);
}

}  // namespace
}  // namespace Kelmo::App::Mission
