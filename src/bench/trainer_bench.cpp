// A frame of the monster feeder and of bouncy sums in the middle of a round, drawn in software.
#include "bench/software_frames.h"
#include "minigames/trainer/test_gamer.h"

namespace Kelmo {

namespace {

void MeasureFrames(benchmark::State& state, Vec2 pixels, void (*play)(Gamer&)) {
    SoftwareFrames frames(pixels);
    Outside outside;
    Gamer sem(outside, {"nl", "sem", "raket"});
    play(sem);
    frames.Measure(state, sem);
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
