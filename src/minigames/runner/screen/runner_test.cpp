#include "backend/games/games.h"
#include "core/signals/game_signals.h"
#include "engine/files/files.h"
#include "minigames/hosting/game_parts.h"
#include "minigames/hosting/test_games.h"
#include "minigames/runner/game/player_manager.h"
#include "minigames/runner/game/track.h"
#include "minigames/runner/helpers/animation_hooks.h"
#include "mission/minigames/runner_records.h"

#include <gtest/gtest.h>

namespace Kelmo::Runner {
namespace {

class RunJudge : public Object {
    DESCRIBED
public:
    void Finish(bool won) { isWin = won; }
    std::optional<bool> isWin;
};
DESCRIBE(RunJudge, on<&T::Finish>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected))

struct RunnerApp : GamesApp {
    explicit RunnerApp(bool hasTablet = false) : GamesApp(hasTablet) { bus->Register(*judge); }

    // Without a mission, and so without hints.
    void Begin(int level) {
        ShowGamesAlone();
        judge->isWin.reset();
        bus->Publish(SignalsThreeWayQ::cmd_Play_Game, level);
        Until([this] { return Sees("runner_run"); }, 10);
    }

    ThreeWayQPlayerManager& Player() { return *Find("runner_run.player")->Get<ThreeWayQPlayerManager>(); }
    void RunTo(float z) {
        const Node& player = *Player().node;
        Until([&] { return player.depth >= z || judge->isWin; }, 4000);
    }

    void Swipe(Vec2 way) { Stroke({{}, way}); }

    // Through these places, with a finger that takes its time.
    void Stroke(const std::vector<Vec2>& places) {
        stage.pointers.Press(0, places.front());
        Step();
        for (std::size_t i = 1; i < places.size(); ++i)
            for (int part = 1; part <= 6; ++part) {
                stage.pointers.Move(0, Between(places[i - 1], places[i], static_cast<float>(part) / 6));
                Step();
            }
        stage.pointers.Release(0, places.back());
        Step();
    }

    // As a reward between two questions.
    void Run(int level) {
        Until([this] { return bool(Question()); }, 300);
        Get<App::Mission::RunnerManager>()->CanPlayRunner = true;
        Get<App::Mission::RunnerManager>()->RunnerLevel = level;
        Question()->context->AnswerAndNext(true);
        TapWhenThere("did_you_know.ctaButton");
        Until([this] { return Sees("runner_run"); }, 60);
        EXPECT_FALSE(Sees("runner_screen.veil") || Sees("comfort.box")) << "nothing lies over the track";
        judge->isWin.reset();
    }

    void AwaitHint() {
        const Node& glove = *Find("hints.glove");
        Step(5);
        Until([&] { return glove.scale.x > 0 && !Player().IsJumping(); }, 1500);
    }

    const Ref<RunJudge> judge = Make<RunJudge>();
};

void Replay(int first, int last) {
    const Json wins = Json::parse(*ReadFile(SOURCE_FOLDER "/src/minigames/runner/screen/test_runner_wins.json"));
    const std::map<std::string, GameKey> keys = {
        {"MoveLeft", GameKey::Left}, {"MoveRight", GameKey::Right}, {"Jump", GameKey::Up}, {"Slide", GameKey::Down}};
    RunnerApp app;
    app.frameRate = 20;
    for (int level = first; level <= last; ++level) {
        app.Begin(level);
        for (const Json& swipe : wins[level]["swipes"]) {
            app.RunTo(swipe[0].get<float>() - 1.4f);
            app.Hit(keys.at(swipe[1]));
            if (swipe == wins[level]["swipes"][2]) app.SavePicture("runner-level-" + std::to_string(level));
        }
        app.RunTo(INFINITY);
        EXPECT_EQ(app.judge->isWin, true) << "level " << level << " at " << app.Player().node->depth;
        EXPECT_NEAR(app.Player().CoinsCollected(), wins[level]["coins"].get<int>(), 3) << "level " << level;

        const std::string name = (level < 9 ? "runner_level_0" : "runner_level_") + std::to_string(level + 1);
        int coins = 0;
        for (const std::string& row : app.stage.assets.Get<RunnerLevel>(name)->rows)
            for (const char sign : row) coins += sign == 'o' || sign == 'H' || sign == '*' ? 2 : 0;
        EXPECT_EQ(Backend::CoinsInRunnerLevel(level), coins) << "the server has to know what a level holds";
    }
}

TEST(Runner, TheFirstLevelsCanBeWon) { Replay(0, 4); }
TEST(Runner, TheMiddleLevelsCanBeWon) { Replay(5, 8); }
TEST(Runner, TheLastLevelsCanBeWon) { Replay(9, 11); }

TEST(Runner, HurdlesAndGapsEndARunOnce) {
    RunnerApp app;
    app.Begin(0);
    app.RunTo(INFINITY);
    EXPECT_EQ(app.judge->isWin, false);
    EXPECT_NEAR(app.Player().node->depth, 203, 1);
    EXPECT_FALSE(app.Player().IsFalling());

    app.Begin(4);
    app.RunTo(INFINITY);
    EXPECT_TRUE(app.Player().IsFalling());
    app.Pass(0.4f);
    app.SavePicture("runner-falling");
    const float gap = app.Player().node->depth;
    app.Pass(5);
    EXPECT_NEAR(app.Player().node->position.y, 2.1, 0.1) << "it has climbed out";
    EXPECT_LT(app.Player().node->depth, gap);
    app.SavePicture("runner-fallen");
    EXPECT_GT(app.Find("runner_run.eye")->position.y, 5);
    EXPECT_EQ(app.Find("runner_run.eye")->Get<WorldCamera>()->far, 600);
}

TEST(Runner, CreaturesOnTheTrackBobUpAndDown) {
    RunnerApp app;
    app.Begin(5);
    std::map<const Node*, float> heights;
    for (const Ref<ModelInstance>& part : app.Find("runner_run.track")->GetAllBelow<ModelInstance>())
        if (part->node->name == "creature-body") heights[part->node] = part->node->position.y;
    EXPECT_FALSE(heights.empty());
    app.Pass(0.35f);
    for (const auto& [body, height] : heights) EXPECT_GT(std::abs(body->position.y - height), 0.05f);
}

TEST(Runner, NothingSlipsBetweenTheFramesOfASlowDevice) {
    RunnerApp app;
    std::optional<int> coins;
    for (const int rate : {30, 11, 8, 6}) {
        app.frameRate = rate;
        app.Begin(0);
        app.RunTo(INFINITY);
        EXPECT_NEAR(app.Player().node->depth, 206, 4) << "the first hurdle, at " << rate;
        if (!coins) coins = app.Player().CoinsCollected();
        EXPECT_EQ(app.Player().CoinsCollected(), coins) << "at " << rate;
    }
}

TEST(Runner, SwipesWaitForALaneChangeAndASlideForTheLanding) {
    RunnerApp app;
    app.frameRate = 60;
    app.Begin(0);
    app.RunTo(1);
    for (const GameKey key : {GameKey::Right, GameKey::Left, GameKey::Right, GameKey::Left, GameKey::Right})
        app.Hit(key), app.Step();
    app.Pass(1);
    EXPECT_EQ(app.Find("player.body")->position.x, 0) << "the fifth was dropped";

    app.Swipe({60, 0});
    app.Pass(0.3f);
    EXPECT_EQ(app.Find("player.body")->position.x, 0) << "that was a tap";
    app.stage.pointers.Press(0, {});
    app.Step();
    app.stage.pointers.Move(0, {300, 0});
    app.Pass(0.5f);
    EXPECT_GT(app.Find("player.body")->position.x, 0) << "the finger need not be lifted";
    app.stage.pointers.Release(0, {300, 0});
    app.Step();
    app.Swipe({300, 300});
    app.Swipe({0, -300});
    app.Pass(0.5f);
    EXPECT_NEAR(app.Player().node->position.y, 8.1, 0.01);
    EXPECT_FALSE(app.Player().IsSliding());
    app.Pass(0.55f);
    EXPECT_TRUE(app.Player().IsSliding());
}

TEST(Runner, TheCameraTrailsAlikeAtAnyFrameRate) {
    RunnerApp app;
    std::vector<float> trails;
    for (const int rate : {60, 20}) {
        app.frameRate = rate;
        app.Begin(0);
        app.RunTo(120);
        trails.push_back(app.Player().node->depth - app.Find("runner_run.eye")->depth);
    }
    EXPECT_NEAR(trails[0], trails[1], 0.7);
}

TEST(Runner, FromTheChestWithHintsAndAPauseToTheEndScreen) {
    RunnerApp app;
    app.PlayToTheChest("sums/tafels/2");
    app.TapWhenThere("did_you_know.ctaButton");
    app.Until([&] { return app.Sees("runner_run"); }, 60);
    app.Pass(1.5f);
    EXPECT_EQ(app.Read("countdown.number"), "3");
    app.SavePicture("runner-countdown");

    app.Pass(6);
    const float held = app.Player().node->depth;
    EXPECT_NEAR(held, 38, 1);
    app.SavePicture("runner-hint");
    app.Swipe({-300, 0});
    app.Pass(0.2f);
    EXPECT_EQ(app.Player().node->depth, held) << "only the swipe that is shown counts";
    app.Swipe({300, 0});

    app.Type(Key::Back);
    app.Pass(1.2f);
    EXPECT_EQ(app.stage.clock.scale, 0);
    EXPECT_EQ(app.Read("btnNext"), "Stoppen");
    app.SavePicture("runner-pause");
    app.Tap("btnResume");
    for (const Vec2 way : {Vec2{-300, 0}, {0, 300}, {0, -300}}) {
        app.Pass(4.5f);
        app.Swipe(way);
    }
    app.RunTo(474);
    app.Swipe({0, 300});
    app.RunTo(INFINITY);
    app.stage.PauseApp(true);
    app.stage.PauseApp(false);
    EXPECT_EQ(app.stage.clock.scale, 1) << "the end cannot be paused, so that nobody stands frozen";
    app.Pass(4);
    app.SavePicture("runner-won");
    app.Pass(15);
    app.SavePicture("runner-won-later");
    const Node &winner = *app.Find("runner_run.figure"), &eye = *app.Find("runner_run.eye");
    EXPECT_GT(Dot(winner.Forward(), (eye.StagePosition() - winner.StagePosition()).Normalized()), 0.5f)
        << "while the camera circles, the winner goes on looking at the child";
    EXPECT_EQ(app.LastPost("/games/runner/"),
              "level_index=0&level_won=True&earned_coins=" + std::to_string(app.Player().CoinsCollected()));

    app.TapWhenThere("runner_screen.continue");
    app.Until([&] { return app.Sees("mission_end_screen"); }, 300);
    EXPECT_FALSE(app.Sees("runner_run") || app.Stack().ShownWorld());
    EXPECT_EQ(app.Music().Volume(), 1);
}

TEST(Runner, WhoCopiesAHintOfTwoSwipesCrossesTheWaterAlsoInOneStroke) {
    RunnerApp app;
    app.Play("sums/tafels/1");
    app.Run(4);
    app.AwaitHint();
    app.Pass(1);
    app.SavePicture("runner-hint-two-swipes");
    app.Stroke({{}, {0, 390}});
    app.Pass(0.7f);
    app.Stroke({{0, 390}, {380, 390}});
    app.RunTo(205);
    app.Swipe({-300, 0});
    app.AwaitHint();
    app.Stroke({{}, {0, 390}, {-380, 390}});
    app.RunTo(380);
    EXPECT_FALSE(app.judge->isWin) << "it is beyond both gaps";
    app.RunTo(INFINITY);
    app.Pass(3);
    app.SavePicture("runner-lost");
}

TEST(Runner, AHintComesAgainUntilItsMoveHasWorkedWhateverTheLevel) {
    RunnerApp app;
    app.Play("sums/tafels/1");
    for (const bool knowsLanes : {false, true}) {
        app.Run(6);
        if (!knowsLanes) {
            app.AwaitHint();
            app.Swipe({300, 0});
            app.AwaitHint();
            app.Swipe({-300, 0});
        }
        app.AwaitHint();
        EXPECT_NEAR(app.Player().node->depth, 28, 2) << "nobody has jumped yet";
        app.RunTo(INFINITY);  // it waits only for a while
        app.TapWhenThere("runner_screen.continue");
    }
}

TEST(Runner, BetweenQuestionsItCanBePausedEveryTimeAndLeftWithItsCoins) {
    RunnerApp app(true);
    app.Turn();
    app.Play("sums/tafels/1");
    for (const bool isLeft : {false, true}) {
        app.Run(6);
        app.RunTo(30);
        app.SavePicture("runner-tablet");
        if (isLeft) {
            app.Player().IncreaseCoins();
            app.stage.PauseApp(true);
            app.Pass(1);
            EXPECT_EQ(app.stage.clock.scale, 0);
            EXPECT_LT(app.Music().Pitch(), 0.1f);
            EXPECT_EQ(app.Read("btnNext"), "Volgende vraag");
            app.SavePicture("runner-pause-tablet");
        }
        app.TapWhenThere(isLeft ? "btnNext" : "runner_screen.continue");
        app.Until([&] { return bool(app.Question()); }, 300);
        EXPECT_EQ(app.stage.clock.scale, 1);
        EXPECT_EQ(app.Music().Pitch(), 1);
        EXPECT_TRUE(app.Stack().Cameras().empty());
    }
    EXPECT_FALSE(app.LastPost("/games/runner/").ends_with("earned_coins=0"));
}

TEST(Runner, ASlowReplyDoesNotCoverARun) {
    RunnerApp app;
    app.Play("sums/tafels/1");
    app.Until([&] { return bool(app.Question()); }, 300);
    app.Get<App::Mission::QuizSessionManager>()->suggested_mission = nullptr;  // so that the mission waits for replies
    app.network->delay = 9;
    app.Run(6);
    app.Pass(5);
    EXPECT_FALSE(app.Get<ScreenHUD>()->HasRunningTransaction("txn://answer-question/next-trigger"))
        << "the spinner would be in front of the track";
    app.stage.PauseApp(true);
    app.Pass(1);
    app.TapWhenThere("btnNext");
    app.Until([&] { return bool(app.Question()); }, 300);
}

TEST(Runner, RecordsAreFlattenedWithTheirOwnFieldsFirst) {
    EXPECT_EQ(ToText(ThreeWayQLogQuestionAnswerModel(2, true, "7").AsDictionary()),
              R"({"is_answered_correctly":"True","question_id":"7","event_name":"lane_chooser_answered_correctly",)"
              R"("level_index":"2","type":"lane_chooser_stats"})");
}

TEST(Runner, DecorationsStandAtTheirSpawnersInTheirOwnSize) {
    TestApp app;
    app.templates.Add("lamp", "lamp: scale=2\n    Picture");
    app.OpenText(R"(street: anchors=fill
    World
    post: position=3,0 rotation=0,90,0 scale=4
    lights:
        SimpleBuilder3D spawners=post template=lamp
)");
    const Ref<Node> lamp = app.Find("post.lamp"), post = app.Find("post");
    EXPECT_LT((lamp->StagePosition() - post->StagePosition()).Length(), 0.01);
    EXPECT_NEAR(lamp->scale.x, 0.5, 0.001);
    EXPECT_NEAR(lamp->rotation.y, 0, 0.01);
}

TEST(Runner, HooksPickClipsAndColours) {
    TestApp app;
    app.stage.Shared<Animations>().Add("balloon", R"(
waiting:
    this scale=2 for=2
scored:
    this scale=1 for=4
    AnimationBBehaviour
    AnimationNormTimer
    SkipmescriptWithColors WhatKindOfBalloon=AtPlayerAndShowScore
)");
    const Ref<Node> balloon = app.OpenText(R"(balloon:
    Picture
    Animator animation=balloon
    SpriteToStateMachineAttacher Target1=balloon Target2=balloon B1=FF0000 B2=FF0000)");
    Animator& animator = *balloon->Get<Animator>();
    app.Step(60);
    animator.Play("scored");
    EXPECT_NEAR(animator.Value("CycleOffset"), 0.25, 0.02);
    EXPECT_EQ(balloon->Get<Graphic>()->color, (Color{1, 0, 0, 1}));

    balloon->Get<SpriteToStateMachineAttacher>()->DoRoutine("0.5");
    app.Step(120);
    EXPECT_NEAR(animator.Value("NormTime"), 0.125, 0.02) << "half speed for a second, and none for another";
}

}  // namespace
}  // namespace Kelmo::Runner
