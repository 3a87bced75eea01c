// The busiest screens of questions, drawn in software in a window of 540 x 960.
#include "bench/compare.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"
#include "testing/question_app.h"

#include <GLES3/gl3.h>

namespace Kelmo {
namespace {

void FrameOfAFullBubbleBath(benchmark::State& state) {
    constexpr Vec2 window{540, 960};
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Engine::Surface surface("Benchmark", window);
    unsetenv("SDL_VIDEODRIVER");
    Engine::Renderer renderer;
    Engine::Painter painter;
    QuestionApp app;
    app.stage.screen.pixels = window;
    app.Show({{"question_type", "extrememultiselect"}, {"display_type", "bubble_popper"}, {"max_bubbles", 6},
              {"question", "Prik de dieren die in de zee wonen."},
              {"answers", {{{"image_url", "animals/whale"}, {"is_correct", true}, {"frequency", 6}},
                           {{"answer", "koe"}, {"frequency", 6}}}}});
    app.Tap("continue");
    app.Step(240);
    app.stage.draw = [&](Stage& stage) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
        renderer.Draw(painter, stage.screen.pixels);
    };
    for (auto _ : state)
        state.SetIterationTime(SecondsOf([&] {
            app.Step();
            surface.Show();
            glFinish();
        }));
}
BENCHMARK(FrameOfAFullBubbleBath)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(600);

}  // namespace
}  // namespace Kelmo
