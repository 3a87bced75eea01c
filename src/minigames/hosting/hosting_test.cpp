#include "core/signals/game_signals.h"
#include "mission/minigames/climber_manager.h"
#include "minigames/hosting/test_games.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Between the questions of a mission.
struct Rewarded : GamesApp {
    Rewarded() { frameRate = 15; }

    void Begin(std::string_view game) {
        Play("sums/tafels/1");
        Get<App::Mission::RunnerManager>()->CanPlayRunner = true;
        Question()->context->AnswerAndNext(true);
        Pass(0.5f);
        bus->Publish(game);
        Pass(1);
        EXPECT_TRUE(Stack().ShownWorld());
    }
};

TEST(Games, WhatWasEarnedIsPaidHoweverAGameIsLeft) {
    Rewarded app;
    const std::function<void()> leave = [&] { app.Leave(); }, goBack = [&] { app.Type(Key::Back), app.Pass(1); };
    const auto paid = [&](std::string_view game, std::string_view coin, const std::function<void()>& end) {
        app.Begin(game);
        app.Get<App::Mission::ClimberManager>()->level_completed = Make<ApiAction>("/v3/games/climber/1");
        app.bus->Publish(coin);
        app.network->sent.clear();
        end();
        const std::string result = app.LastPost("/games/");
        if (app.Sees("mission_workflow")) app.Leave();
        return result;
    };
    using namespace SignalsThreeWayQ;
    EXPECT_TRUE(paid(GameSignals::cmd_lane_chooser_play, cmd_Coin_Collected, leave).ends_with("earned_coins=1"));
    for (const auto& end : {leave, goBack})
        EXPECT_TRUE(paid(GameSignals::cmd_climber_app_play, ClimberSignals::cmd_CoinCollected, end)
                        .starts_with("level_height="));
}

TEST(Games, TenInARowLeftByEveryWayLeaveNothingBehind) {
    Rewarded app;
    const auto within = [&](std::string_view game, const std::function<void()>& leave) {
        app.Begin(game);
        leave();
        app.Pass(0.5f);
    };
    const auto pause = [&] {
        app.Tap("pauseButton");
        app.Pass(1);
    };
    const std::function<void()> games[] = {
        [&] { within(GameSignals::cmd_lane_chooser_play, [&] { pause(), app.Tap("btnNext"); }); },
        [&] { within(GameSignals::cmd_climber_app_play, [&] { app.Tap("closeButton"); }); },
        [&] { within(GameSignals::cmd_climber_app_play, [] {}); },
        [&] { app.Play("sums/telkermis/1"); },
        [&] { app.Play("spelling/spellingkermis/3"); },
    };

    const Ref<AudioClip> music = app.Music().Clip();
    std::vector<std::size_t> components;
    std::vector<int> objects;
    for (int round = 0; round < 2; ++round) {
        for (const std::function<void()>& game : games) {
            game();
            app.Leave();
            EXPECT_EQ(app.stage.clock.scale, 1);
            EXPECT_FALSE(app.Stack().ShownWorld());
            EXPECT_TRUE(app.Stack().Cameras().empty());
            EXPECT_TRUE(app.Music().Clip() == music && app.Music().IsPlaying());
            EXPECT_EQ(app.Music().Volume() * app.Music().Pitch(), 1);
        }
        components.push_back(app.Find("games_module")->GetAllBelow<Component>(false).size());
        objects.push_back(RefTarget::alive);
    }
    EXPECT_EQ(components[1], components[0]);
    EXPECT_LE(objects[1], objects[0] + 100) << "pictures and speech may have come into the caches";
}

}  // namespace
}  // namespace Kelmo
