#include "bench/compare.h"
#include "core/object_graph.h"
#include "core/platform/platform.h"
#include "engine/drawing/painter.h"
#include "engine/scene/stage.h"
#include "ui/effects/round_bevel_effect.h"

#include <cstdlib>
#include <new>

static long allocations = 0;

void* operator new(std::size_t size) {
    ++allocations;
    if (void* const memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace Kelmo {
namespace {

// A frame in which the face of a button moves, up to what the graphics processor gets.
void MoveTheFaceOfAButton(benchmark::State& state) {
    Stage stage({1080, 1920});
    AddFiles(stage, SOURCE_FOLDER);
    stage.templates.Add("button", R"(
button: size=936,132
    Picture
    RoundBevelEffect radius=48 divisions=7 bevelDistance=18 shadow=10 child=label
    label: anchors=fill
        Text text=Spelen font=Baloo-Bold size=60
)");
    const Ref<RoundBevelEffect> effect = stage.templates.Instantiate("button", stage.Root())->Get<RoundBevelEffect>();
    Painter painter;
    stage.draw = [&](Stage&) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
    };
    const auto rest = [&] { stage.Step(1.0f / 60); };
    const auto move = [&] {
        const float height = effect->BevelDistance();
        effect->SetBevelDistance(height > 17 ? -15 : height + 1.1f);
        rest();
    };
    const auto allocationsIn = [](auto frame) {
        for (int i = 0; i < 1000; ++i) frame();  // until all lists are as long as they get
        const long before = allocations;
        frame();
        return allocations - before;
    };
    state.counters["allocations"] = static_cast<double>(allocationsIn(move) - allocationsIn(rest));
    for (auto _ : state) move();
}
BENCHMARK(MoveTheFaceOfAButton)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Kelmo
