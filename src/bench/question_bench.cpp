// The busiest screens of questions, drawn in software in a window of 540 x 960.
#include "bench/display.h"
#include "testing/question_app.h"

namespace Kelmo {
namespace {

void FrameOfAFullBubbleBath(benchmark::State& state) {
    Display display;
    QuestionApp app;
    app.stage.screen.pixels = smallWindow;
    app.Show({{"question_type", "extrememultiselect"}, {"display_type", "bubble_popper"}, {"max_bubbles", 6},
              {"question", "Prik de dieren die in de zee wonen."},
              {"answers", {{{"image_url", "animals/whale"}, {"is_correct", true}, {"frequency", 6}},
                           {{"answer", "koe"}, {"frequency", 6}}}}});
    app.Tap("continue");
    app.Step(240);
    for (auto _ : state) state.SetIterationTime(display.SecondsOfFrame(app));
}
BENCHMARK(FrameOfAFullBubbleBath)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(600);

}  // namespace
}  // namespace Kelmo
