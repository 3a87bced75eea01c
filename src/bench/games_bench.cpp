// The four games in three dimensions at their busiest, drawn in software.
#include "bench/bare_meshes.h"
#include "bench/display.h"
#include "core/signals/game_signals.h"
#include "minigames/catapult/game/test_shooter.h"
#include "minigames/dancedj/game/test_dj.h"

namespace Kelmo {
namespace {

using App3D = Catapult::CatapultApp;

struct Game {
    const char* level;
    std::string_view command;  // that starts it, unless it is the level's first question
    void (*playToItsBusiest)(App3D&);
};

constexpr Game runner{"sums/tafels/1", GameSignals::cmd_lane_chooser_play, [](App3D& app) { app.Pass(3.5f); }};
constexpr Game climber{"sums/tafels/1", GameSignals::cmd_climber_app_play, [](App3D& app) {
    for (int jump = 0; jump < 10; ++jump) app.Hit(GameKey::Space, 15), app.Step(30);
}};
constexpr Game catapult{"sums/telkermis/1", {}, [](App3D& app) {
    app.TapWhenThere("onboarding.start");
    app.Pass(1);
    app.Pull({0.45f, 0.12f});
}};
constexpr Game danceDJ{"spelling/spellingkermis/3", {}, [](App3D& app) {
    app.Pass(2);
    app.stage.pointers.Press(0, App::DanceDJ::PlaceOf(*App::DanceDJ::SleeveOf(app, true).node));
}};

void Prepare(App3D& app, Vec2 window = smallWindow) {
    app.frameRate = 60;
    app.stage.screen.pixels = window;
}

void Begin(App3D& app, const Game& game) {
    app.Play(game.level);
    if (game.command.empty()) return;
    app.Get<App::Mission::RunnerManager>()->RunnerLevel = 11;
    app.bus->Publish(game.command);
}

// Of all its passes, the meshes; pictures and texts in the world have no bare counterpart.
std::vector<BareMeshes> BareCopyOf(const Painter& painter) {
    std::vector<BareMeshes> copies;
    for (const auto& target : painter.targets) {
        Pass all = target->passes.at(0);
        std::erase_if(all.calls, [](const DrawCall& call) { return !call.mesh; });
        if (!all.calls.empty()) copies.emplace_back(all);
    }
    return copies;
}

void FrameOfGame(benchmark::State& state, const Game& game, Vec2 window = smallWindow) {
    Display display{.window = window};
    App3D app;
    Prepare(app, window);
    Begin(app, game);
    app.Step(5);
    game.playToItsBusiest(app);
    const auto ours = [&] {
        app.Step();
        display.DrawWhole(app.stage);
    };
    for (int frame = 0; frame < 20; ++frame) ours();  // until all pictures have their pixels
    const std::vector<BareMeshes> bare = BareCopyOf(display.painter);
    const auto drawBare = [&] {
        for (const BareMeshes& meshes : bare) meshes.Draw(static_cast<int>(window.x), static_cast<int>(window.y));
    };
    Compare(state, [&] { return display.SecondsToShow(ours); }, [&] { return display.SecondsToShow(drawBare); });
}

void LogicOfGame(benchmark::State& state, const Game& game) {
    App3D app;
    Prepare(app);
    Begin(app, game);
    app.Step(5);
    game.playToItsBusiest(app);
    for (auto _ : state) state.SetIterationTime(SecondsOf([&] { app.Step(); }));
}

// The first time, with nothing of it in memory. For a question, that includes the start of its mission.
void TapToFirstFrameOfGame(benchmark::State& state, const Game& game) {
    Display display;
    for (auto _ : state) {
        App3D app;
        Prepare(app);
        game.command.empty() ? void() : app.Play(game.level);
        display.DrawWhole(app.stage);
        state.SetIterationTime(display.SecondsToShow([&] {
            game.command.empty() ? app.AskFor(game.level) : app.bus->Publish(game.command);
            app.Until([&] { return bool(app.Stack().ShownWorld()); }, 600);
            app.Step();
            display.DrawWhole(app.stage);
        }));
    }
}

#define MEASURE_GAME(game)                                                                                       \
    BENCHMARK_CAPTURE(FrameOfGame, game, game)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(100); \
    BENCHMARK_CAPTURE(LogicOfGame, game, game)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(100); \
    BENCHMARK_CAPTURE(TapToFirstFrameOfGame, game, game)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(3)

MEASURE_GAME(runner);
MEASURE_GAME(climber);
MEASURE_GAME(catapult);
MEASURE_GAME(danceDJ);

BENCHMARK_CAPTURE(FrameOfGame, runnerOnATablet, runner, Vec2{1600, 2560})
    ->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
}  // namespace Kelmo
