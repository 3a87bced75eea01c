#include "engine/canvas/layout.h"
#include "engine/drawing/graphic.h"
#include "engine/scene/stage.h"
#include "engine/scene/templates.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

// A list of tiles, as on the home screen: 500 nodes with what lies in them.
struct Home {
    Home() {
        stage.templates.Add("tile", R"(
tile: height=160
    Graphic
    Row padding=20 spacing=12
    icon: width=120 height=120
        Graphic
    texts: flexible=1
        Column spacing=8
        title: height=64
            Graphic
        line: height=40
            Graphic
    badge: anchors=top position=-20,-20 size=48
        Graphic
    button: width=120 height=96
        Graphic
        label: anchors=fill
            Graphic
)");
        stage.templates.Add("list", "list: anchors=fill\n    Column spacing=24");
        const Ref<Node> list = stage.templates.Instantiate("list", stage.Root());
        for (int i = 0; i < 62; ++i) stage.templates.Instantiate("tile", *list);
    }
    Stage stage{{1080, 1920}};
};

void LayOut500Nodes(benchmark::State& state) {
    Home home;
    for (auto _ : state) {
        home.stage.screen.pixels.x = 2100 - home.stage.screen.pixels.x;  // so that all of it changes
        home.stage.LayOut();
    }
}
BENCHMARK(LayOut500Nodes)->Unit(benchmark::kMicrosecond);

void StepWhileNothingMoves(benchmark::State& state) {
    Home home;
    for (auto _ : state) home.stage.Step(0.016f);
}
BENCHMARK(StepWhileNothingMoves)->Unit(benchmark::kMicrosecond);

void MakeAQuestionScreen(benchmark::State& state) {
    Stage stage({1080, 1920});
    Templates& templates = stage.templates;
    templates.Add("answer", R"(
answer: height=160
    Graphic color=FFFFFF
    Graphic color=0B2545
    label: anchors=fill
        Graphic color=0B2545
)");
    templates.Add("question", R"(
question: anchors=fill
    Graphic color=FAF4E8
    Column padding=40 spacing=32
    header: height=120
        Row spacing=24
        close: width=120
            Graphic color=FFFFFF
        title: flexible=1
            Graphic color=FFFFFF
    text: flexible=1
        Graphic color=FFFFFF
    answers:
        Column spacing=16
        answer_1: answer
        answer_2: answer
        answer_3: answer
        answer_4: answer
    check: height=140
        Graphic color=FFD23F
        label: anchors=fill
            Graphic color=FFFFFF
)");
    for (auto _ : state) {
        const Ref<Node> screen = templates.Instantiate("question", stage.Root());
        state.PauseTiming();
        screen->DestroyNow();
        state.ResumeTiming();
    }
}
BENCHMARK(MakeAQuestionScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
