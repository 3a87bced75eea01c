// Frames of a card mission, drawn in software at 540 x 960. Each has 16 ms.
#include "bench/compare.h"
#include "cardmission/workflow/card_child_test.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"

#include <GLES3/gl3.h>

namespace Kelmo::App::CardMission {
namespace {

constexpr Vec2 smallPhone{540, 960};

struct Offscreen {
    Offscreen() { setenv("SDL_VIDEODRIVER", "offscreen", 1); }
    ~Offscreen() { unsetenv("SDL_VIDEODRIVER"); }
};

struct CardTableBench {
    CardTableBench() {
        sem.frameRate = 60;
        sem.stage.screen.pixels = smallPhone;
        sem.LogIn();
        sem.Open("de-tafeldraak");
    }

    void MeasureFrames(benchmark::State& state) {
        sem.stage.draw = [this](Stage& stage) {
            painter.Begin(stage.screen);
            stage.Draw(painter);
            renderer.Draw(painter, stage.screen.pixels);
        };
        sem.Step(10);  // pictures find their sizes
        for (auto _ : state)
            state.SetIterationTime(SecondsOf([this] {
                sem.Step();
                surface.Show();
                glFinish();
            }));
    }

    const Offscreen offscreen;
    const Engine::Surface surface{"Benchmark", smallPhone};
    Engine::Renderer renderer;
    Engine::Painter painter;
    Outside outside;
    CardChild sem{outside};
};

// Ten coins leave a chance card for the bar.
void FrameOfABoardThatPaysOut(benchmark::State& state) {
    CardTableBench table;
    table.sem.MeetGuide();
    table.sem.TapCard("money_card");
    table.sem.Until([&] { return table.sem.Sees("flying_coin"); }, 600);
    table.MeasureFrames(state);
}
BENCHMARK(FrameOfABoardThatPaysOut)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(240);

// After an answer, while the bar moves and the boss sulks.
void FrameOfABossBattle(benchmark::State& state) {
    CardTableBench table;
    table.sem.MeetGuide();
    table.sem.PlayUntilBoss();
    table.sem.TapCard("boss_card");
    table.sem.Go("PlayBossButton", CardChild::player);
    table.sem.Wait(2);
    table.sem.AnswerOne(true);
    table.MeasureFrames(state);
}
BENCHMARK(FrameOfABossBattle)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(240);

}  // namespace
}  // namespace Kelmo::App::CardMission
