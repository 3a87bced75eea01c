// A frame of the monster feeder and of bouncy sums in the middle of a round, drawn in software.
#include "bench/compare.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"
#include "minigames/trainer/test_gamer.h"

#include <GLES3/gl3.h>

namespace Kelmo {

namespace {

void MeasureFrames(benchmark::State& state, Vec2 pixels, void (*play)(Gamer&)) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Surface surface("Benchmark", pixels);
    unsetenv("SDL_VIDEODRIVER");
    Renderer renderer;
    Painter painter;
    Outside outside;
    Gamer sem(outside, {"nl", "sem", "raket"});
    play(sem);
    sem.frameRate = 60;
    sem.stage.screen.pixels = pixels;
    sem.stage.draw = [&](Stage& stage) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
        renderer.Draw(painter, stage.screen.pixels);
    };
    sem.Pass(2);  // until all pictures have their pixels
    for (auto _ : state)
        state.SetIterationTime(SecondsOf([&] {
            sem.Step();
            surface.Show();
            glFinish();
        }));
}

void FrameOfTheMonsterFeeder(benchmark::State& state) {
    MeasureFrames(state, {960, 540}, [](Gamer& sem) {
        sem.Open("monster_feeder_widget", "monster_feeder_screen");
        sem.TapText("oe, ui of eu");
        sem.Go("start.play", "cake");
    });
}
BENCHMARK(FrameOfTheMonsterFeeder)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(300);

void FrameOfBouncySums(benchmark::State& state) {
    MeasureFrames(state, {540, 960}, [](Gamer& sem) {
        sem.Open("bouncy_sums_widget", "bouncy_sums_screen");
        sem.Go("start.play", "game");
    });
}
BENCHMARK(FrameOfBouncySums)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(300);

}  // namespace

}  // namespace Kelmo
