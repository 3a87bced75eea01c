#include "questions/video/video_player_manager.h"
#include "testing/test_app.h"

#include <benchmark/benchmark.h>

namespace Kelmo {
namespace {

// From its address to its first picture. It should take no more than 300 ms, however long the film is.
void OpenAFilm(benchmark::State& state, const char* url) {
    TestApp app;
    const Ref<Node> cinema = app.Open("video_player");
    const Ref<VideoPlayer> player = cinema->GetBelow<VideoPlayer>();
    for (auto _ : state) {
        cinema->Get<VideoPlayerManager>()->PrepareVideo(url);
        app.Until([&] { return player->IsPrepared(); }, 100'000);
    }
}
BENCHMARK_CAPTURE(OpenAFilm, OfASecond, "file://" SOURCE_FOLDER "/src/engine/video/red-then-blue.mp4")
    ->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(OpenAFilm, OfALesson, "file://" SOURCE_FOLDER "/assets/art/films/fractions-nl.mp4")
    ->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace Kelmo
