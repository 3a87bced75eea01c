#include "questions/speech/speech_test.h"

#include <benchmark/benchmark.h>

namespace Kelmo {
namespace {

// From the end of a recording to the bubble with what was understood. It should take no more than 500 ms.
void JudgeASpokenAnswer(benchmark::State& state, const char* words) {
    QuestionApp app;
    app.LogIn("sem", "raket");
    const Json question{{"question_type", "open_speech"},
                        {"answers", {{{"answer", words}}}},
                        {"stt", {{"href", app.backend.Address() + "/v3/listen"}}}};
    const Samples sound = VoiceOf(app, words);
    for (auto _ : state) {
        state.PauseTiming();
        app.Show(question);
        BeginRecording(app, sound, 3);
        state.ResumeTiming();
        app.Tap("record");
        app.Until([&] { return app.Sees("spokenAnswer"); }, 60);
    }
}
BENCHMARK_CAPTURE(JudgeASpokenAnswer, OfAWord, "butterfly")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(JudgeASpokenAnswer, OfASentence, "Whales live in the ocean")
    ->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace Kelmo
