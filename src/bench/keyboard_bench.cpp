// From the finger that leaves a key to its letter in the field.
#include "bench/compare.h"
#include "core/signals/keyboard_signals.h"
#include "engine/text/input_field.h"
#include "testing/question_app.h"

namespace Kelmo {
namespace {

// The time is that of the frame in which the finger goes up; "frames_late" counts those that the letter needs besides.
void TypeALetter(benchmark::State& state) {
    QuestionApp app;
    app.Show({{"question_type", "open"}, {"display_type", "standard"}, {"answers", {{{"answer", "kat"}}}}});
    app.Step(120);
    const Ref<Text> letters = app.Find("field")->Get<InputField>()->shown;
    int framesLate = 0;
    for (auto _ : state) {
        app.Press("keyboard.k");
        app.stage.pointers.Release(0, app.finger);
        state.SetIterationTime(SecondsOf([&] { app.Step(); }));
        app.Until([&] { return letters->text == "k" || (++framesLate, false); }, 60);
        app.bus->Publish(KeyboardSignals::cmd_Backspace);
    }
    state.counters["frames_late"] = framesLate;
}
BENCHMARK(TypeALetter)->UseManualTime()->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Kelmo
