#include "questions/reading/reader.h"
#include "testing/test_app.h"

#include <benchmark/benchmark.h>

namespace Kelmo {
namespace {

// From its markup to numbered lines. It should take no more than 5 ms.
void LayOutAPassageOf400Words(benchmark::State& state) {
    constexpr std::string_view twentyWords = "In zee heeft de octopus veel vijanden, zoals haaien en zeehonden. "
                                             "Gelukkig kan hij zich in één seconde uitstekend camoufleren. ";
    const auto passage = Make<App::Mission::SnippetModel>();
    passage->title = "De ontsnappingskoning";
    passage->font_size = 14;
    passage->numbering_style = "line";
    for (int paragraph = 0; paragraph < 5; ++paragraph)
        passage->snippet += FormatText("<p>{0}{0}{0}{0}</p>", twentyWords);
    TestApp app;
    const auto reader = app.Open("reader")->Get<App::Mission::Reader>();
    for (auto _ : state) {
        reader->ApplyModel(passage, nullptr);
        reader->Init();
        app.Step();
    }
}
BENCHMARK(LayOutAPassageOf400Words)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Kelmo
