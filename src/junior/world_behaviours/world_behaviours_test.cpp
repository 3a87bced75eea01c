#include "junior/building/grid_controller.h"
#include "junior/client/reaction_model.h"
#include "junior/common/app_controller.h"
#include "junior/games/learning_game_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/travel/world_api_controller.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/video/video_player_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "testing/test_island.h"

namespace Kelmo::Junior {
namespace {

using Id = EElementId;

struct JuniorWorldBehaviours : testing::Test, TestIsland {
    JuniorWorldBehaviours() {
        Use<AppController>().OnToggleInput.Add(*listener, [this](bool on) { takesTouches = on; });
        Use<FadeToBlackController>().OnFadeToBlack.Add(*listener, [this](const auto&) { isBlack = true; });
        Use<FadeToBlackController>().OnFadeOut.Add(*listener, [this] { isBlack = false; });
    }

    Element PutGame(float x, float z, const Element& giver, Id reward) {
        const Element sphere = Put(Id::GameSphere, x, z);
        auto& model = *sphere->Model().As<LearningExperienceSphereModel>();
        model.triggeredTargetManager = giver;
        model.ReactionModel = Make<ReactionModel>();
        model.ReactionModel->target_element_id = reward;
        return sphere;
    }

    bool takesTouches = true, isBlack = false;
};

TEST_F(JuniorWorldBehaviours, ADoorLetsTheVoiceFinishBeforeItFetchesTheNextWorld) {
    bool hasLeft = false;
    Use<WorldApiController>().OnExitingWorld.Add(*listener, [&] { hasLeft = true; });
    const Element door = Put(Id::CinemaDoor, 3, 1);
    Put(Id::Dog, -3, 0)->InteractWith(*door);
    EXPECT_TRUE(takesTouches);

    kelmo->InteractWith(*door);
    Use<AudioController>().SetVoiceLinePlaying(true);
    Wait(3.5f);
    EXPECT_FALSE(takesTouches || isBlack);
    EXPECT_GT(kelmo->Position().y, 4.9f);
    Wait(3);
    EXPECT_TRUE(isBlack && !hasLeft);
    EXPECT_EQ(kelmo->Position(), (Vec3{3, 1, 1}));
    Use<AudioController>().SetVoiceLinePlaying(false);
    Wait(0.15f);
    EXPECT_TRUE(hasLeft);
}

TEST_F(JuniorWorldBehaviours, ADoorThatGoesAwayGivesTheTouchesBack) {
    const Element door = Put(Id::CinemaDoor, 3, 1);
    kelmo->InteractWith(*door);
    door->node->SetActive(false);
    EXPECT_TRUE(takesTouches);
}

TEST_F(JuniorWorldBehaviours, AGameThatWasLeftHasItsRewardAndOneThatNeverCameHasNone) {
    const Element snowman = Put(Id::SnowMan, -3, 2), hat = Put(Id::Hat, -3, 0);
    const Element sphere = PutGame(3, 1, hat, Id::Coin);
    hat->AttachTo(*snowman->Look().Point("head"));
    int timesToldWhy = 0;
    const Ref<AudioClip> notNow = Use<VoiceLines>().Clip("notNowVoiceover");
    Use<AudioController>().OnAudioRequested.Add(
        *listener, [&](const AudioEvent& line) { timesToldWhy += notNow && line.clip == notNow; });

    int timesOpened = 0;
    Use<FadeToBlackController>().OnFadeToBlack.Add(*listener, [&](const auto&) { ++timesOpened; });
    Put(Id::Dog, -3, -2)->InteractWith(*sphere);
    EXPECT_EQ(timesOpened, 0) << "only Kelmo plays";

    for (const bool hasCome : {false, true}) {
        for (int visits = 0; visits < 2; ++visits) kelmo->InteractWith(*sphere);
        EXPECT_EQ(std::exchange(timesOpened, 0), 1) << "he is in it already";
        EXPECT_TRUE(isBlack && !takesTouches);
        if (hasCome) Use<LearningGameController>().OnStartGame();
        Use<LearningGameController>().OnExitGame(false);
        EXPECT_FALSE(isBlack);
        EXPECT_EQ(completed.size(), hasCome);
        EXPECT_EQ(All(Id::Coin).size(), hasCome);
        EXPECT_EQ(sphere->Look().Shown().ends_with("played"), hasCome);
        EXPECT_EQ(timesToldWhy, 1) << "only of the game that never came";
    }
    EXPECT_EQ(All(Id::Coin).at(0)->Position(), (Vec3{-3, 0, 0.5f})) << "behind the snowman it would be lost";
}

TEST_F(JuniorWorldBehaviours, NoRewardIsLeftBehindASign) {
    Use<AreaController>().RegisterArea({});
    Put(Id::Signpost, 1, -1);
    const Element sphere = PutGame(-3, 1, Put(Id::Dog, 1, 2), Id::Coin);
    kelmo->InteractWith(*sphere);
    Use<LearningGameController>().OnStartGame();
    Use<LearningGameController>().OnExitGame(true);
    Wait(1);
    EXPECT_GT(std::abs(All(Id::Coin).at(0)->Position().x - 1), 1.2f);
}

TEST_F(JuniorWorldBehaviours, ASphereShowsItsFilmAndIsGreyAfterwards) {
    std::string played;
    Use<VideoPlayerController>().OnPlayRequested.Add(*listener, [&](const std::string& url) { played = url; });
    const Element sphere = Put(Id::VideoSphere, 3, 1);
    sphere->Model().As<IVideoLoader>()->VideoUrl = "colours.webm";
    Touch(sphere);
    Until([&] { return played == "colours.webm"; }, 120);
    Use<VideoPlayerController>().NotifyVideoClosed(false);
    WaitFor("VideoSphere PlayVideo");
    EXPECT_TRUE(sphere->Look().Shown().ends_with("watched"));
}

TEST_F(JuniorWorldBehaviours, PowersHideWhileTheGridIsOpenHoweverItCloses) {
    GridController& grid = Use<GridController>();
    const Element sphere = Put(Id::GameSphere, 3, 1);
    const std::function<void()> waysToClose[] = {
        [&] { grid.OnBackpackTapped(); },
        [&] { grid.OnElementCreated(*Put(Id::Hut, -3, 1)); },
    };
    for (const auto& close : waysToClose) {
        grid.OnBackpackTapped();
        Wait(1.4f);
        grid.OnBackpackTapped();  // too soon
        Wait(0.2f);
        kelmo->AskToShow(happyEmotionRequest);  // a dog has brought its ball
        EXPECT_TRUE(grid.IsGridOpen && !sphere->node->IsActive() && Use<PowerSpawnController>().IsBlockingPowers());
        close();
        EXPECT_TRUE(!grid.IsGridOpen && sphere->node->IsActive() && !Use<PowerSpawnController>().IsBlockingPowers());
        Wait(1.6f);
    }
    EXPECT_EQ(std::ranges::count(completed, "MainCharacter CreateElement"), 1);
}

}  // namespace
}  // namespace Kelmo::Junior
