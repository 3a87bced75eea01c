#include "core/signals/game_signals.h"
#include "engine/objects/random.h"
#include "minigames/climber/game/level_creator.h"
#include "minigames/climber/game/player_controller.h"
#include "minigames/hosting/test_games.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Climber {
namespace {

struct ClimberApp : GamesApp {
    using GamesApp::GamesApp;

    PlayerController& Player() { return *stage.Root().GetBelow<PlayerController>(); }
    void AwaitPlayer() { Until([this] { return bool(stage.Root().GetBelow<PlayerController>()); }, 30); }

    // As a child does that has no plan: it jumps soon after it can, and holds on.
    void ClimbUntil(const std::function<bool()>& isEnough) {
        while (game.IsPlaying && !isEnough()) {
            const bool jumps = Player().WallSlide() ? Player().node->Get<Rigidbody>()->Velocity().y < 2
                                                    : Player().Grounded() && Random::Below(4) == 0;
            jumps ? Hit(GameKey::Space, 8) : Step();
            Step();
        }
    }

    GameManager& game = *stage.assets.Get<GameManager>("climber_game");
};

TEST(Climber, EveryDesignCanBeClimbedInAShaftThatKeepsItsSize) {
    ClimberApp app;
    app.frameRate = 30;
    app.game.gameTime = 300;
    app.ShowGamesAlone();
    const auto& designs = app.stage.assets.Get<LevelDesignCollection>("climber_designs")->LevelDesigns;
    for (int level = 0; level < std::ssize(designs); ++level) {
        app.bus->Publish(ClimberSignals::cmd_Play, true);
        app.Step(4);
        app.bus->Publish(ClimberSignals::cmd_LoadGeoPreset, level);
        app.ClimbUntil([&] { return app.game.Metres() >= designs[level]->max_height; });
        EXPECT_TRUE(app.game.IsPlaying) << "level " << level << " is stuck at " << app.game.Metres();
        EXPECT_GT(app.game.CoinCount(), 3);
        EXPECT_LT(app.Find("shaft")->Children().size(), 330u);
        app.SavePicture("climber-level-" + std::to_string(level));
        app.bus->Publish(ClimberSignals::cmd_Close);
    }
}

TEST(Climber, AHeldJumpGoesHigherAndAnEarlyOneIsRemembered) {
    ClimberApp app;
    app.ShowGamesAlone();
    app.bus->Publish(ClimberSignals::cmd_Play, true);
    app.Step(4);
    const auto top = [&](int framesHeld) {
        app.game.OnPlayAgain();
        app.bus->Publish(ClimberSignals::cmd_LoadGeoPreset, 0);
        app.Step(15);
        app.Hit(GameKey::Up, framesHeld);
        app.Step(35 - framesHeld);
        return app.game.HeightScore();
    };
    EXPECT_NEAR(top(1), 1.25 + 2.9, 0.3);
    EXPECT_NEAR(top(20), 1.25 + 4.4, 0.4);

    app.game.OnPlayAgain();
    app.Step(2);
    ASSERT_FALSE(app.Player().Grounded());
    app.Hit(GameKey::Up);
    app.Step(30);
    EXPECT_GT(app.game.HeightScore(), 3.5);
}

TEST(Climber, OneThumbJumpsWhileTheOtherRests) {
    ClimberApp app;
    app.ShowGamesAlone();
    app.bus->Publish(ClimberSignals::cmd_Play, true);
    app.Step(4);
    app.bus->Publish(ClimberSignals::cmd_LoadGeoPreset, 0);
    for (const int thumb : {0, 1}) {
        app.Until([&] { return app.Player().Grounded(); }, 120);
        app.stage.pointers.Press(thumb, {});
        app.Step(5);
        EXPECT_FALSE(app.Player().Grounded()) << thumb;
    }
}

TEST(Climber, ItsTimeStandsStillWhileTheChildIsInAnotherApp) {
    ClimberApp app;
    app.ShowGamesAlone();
    app.bus->Publish(ClimberSignals::cmd_Play, true);
    app.Step(4);
    const float left = app.game.TimeRemaining();
    app.stage.PauseApp(true);
    app.Pass(5);
    EXPECT_EQ(app.game.TimeRemaining(), left);
    app.stage.PauseApp(false);
    app.Pass(1);
    EXPECT_NEAR(app.game.TimeRemaining(), left - 1, 0.1f);
}

TEST(Climber, FromTheChestToItsRecordAndTheEndOfTheMission) {
    ClimberApp app;
    app.frameRate = 30;
    app.PlayToTheChest("sums/tafels/2");
    app.TapWhenThere("did_you_know.secondaryButton");
    app.Until([&] { return app.Sees("mission_end_screen"); }, 300);
    app.bus->Publish(MissionSignals::cmd_navigation_screenstack_close);
    app.Pass(1);

    app.PlayToTheChest("sums/breuken/2");
    app.TapWhenThere("did_you_know.ctaButton");
    app.AwaitPlayer();
    const int answered = app.game.CoinCount();
    EXPECT_GT(answered, 0) << "it begins with the coins of the answers";
    app.Pass(1);
    app.SavePicture("climber-start");
    const Node& avatar = *app.Player().node->GetBelow<Avatar3DController>()->ActiveAvatar();
    EXPECT_GT(avatar.Forward().x * app.Player().Speed(), 1) << "it looks where it runs";
    app.ClimbUntil([] { return false; });
    app.Until([&] { return app.Sees("newHighScore"); }, 60);
    EXPECT_FALSE(app.CanTap("nextButton")) << "whoever is still jumping would miss its record";
    app.Pass(1.2f);
    app.SavePicture("climber-record");
    EXPECT_TRUE(app.Sees("newHighScore"));
    EXPECT_EQ(app.Read("heightReachedThisSession"), FormatText("{0}m", app.game.Metres()));
    EXPECT_EQ(app.LastPost("/games/climber/"),
              FormatText("level_height={0}&level=1&coins={1}", app.game.Metres(), app.game.CoinCount()));

    app.Tap("nextButton");
    app.Until([&] { return app.Sees("mission_end_screen"); }, 300);
    app.Step(3);
    EXPECT_FALSE(app.Sees("IceClimberScene") || app.Stack().ShownWorld());
    EXPECT_EQ(app.Music().Pitch(), 1);
}

TEST(Climber, HeightsAreRoundedToEvenAndAnEqualOneIsNoRecord) {
    ClimberApp app(true);
    app.Get<Mission::ClimberManager>()->level_height = 4;
    app.Play("sums/tafels/1");
    app.bus->Publish(GameSignals::cmd_climber_question_proxy_show);
    std::vector<int> heard;
    app.game.heightReached.Add(app.game, [&](int metres) { heard.push_back(metres); });
    for (const float height : {2.5f, 1.9f, 3.5f, 4.4f}) app.game.OnHeightReached(height);
    EXPECT_EQ(heard, (std::vector{2, 4, 4}));
    app.game.OnGameEnded();
    app.Step();
    app.SavePicture("climber-over-tablet");
    EXPECT_TRUE(app.Sees("highestPreviousRecord") && !app.Sees("newHighScore"));
}

}  // namespace
}  // namespace Kelmo::App::Climber
