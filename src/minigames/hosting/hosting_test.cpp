#include "core/signals/game_signals.h"
#include "minigames/hosting/test_games.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Games, TenInARowLeftByEveryWayLeaveNothingBehind) {
    GamesApp app;
    app.frameRate = 15;
    const auto within = [&](std::string_view game, const std::function<void()>& leave) {
        app.Play("sums/tafels/1");
        app.Get<App::Mission::RunnerManager>()->CanPlayRunner = true;
        app.Question()->context->AnswerAndNext(true);
        app.Pass(0.5f);
        app.bus->Publish(game);
        app.Pass(1);
        EXPECT_TRUE(app.Stack().ShownWorld());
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
