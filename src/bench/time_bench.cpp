#include "engine/scene/geometry.h"
#include "engine/time/jobs.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

struct Tile : RefTarget {
    Vec2 position;
};

// As many sequences of one tween each, which costs more than one sequence of many.
void Play1000Tweens(benchmark::State& state) {
    Clock clock;
    Jobs jobs(clock);
    std::vector<Ref<Tile>> tiles(1000);
    for (Ref<Tile>& tile : tiles) {
        tile = Make<Tile>();
        jobs.Animate(&tiles).Append(To<&Tile::position>(*tile, {100, 100}, 1e6f));
    }
    for (auto _ : state) {
        clock.Advance(1.0f / 60);
        jobs.Advance();
    }
}
BENCHMARK(Play1000Tweens)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
