#include "core/platform/platform.h"
#include "engine/scene/stage.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

struct AppStage {
    AppStage() { Kelmo::AddFiles(stage, SOURCE_FOLDER); }
    Stage stage{{1080, 1920}};
};

// A list of tiles, as on the home screen: 500 nodes with what lies in them.
struct Home : AppStage {
    Home() {
        stage.templates.Add("tile", R"(
tile: height=160
    Picture color=FFFFFF
    Row padding=20 spacing=12
    icon: width=120 height=120
        Picture sprite=things/apple
    texts: flexible=1
        Column spacing=8
        title: height=64
            Text text="Sums up to 20" size=48
        line:
            Text text="5 of 12 missions done" size=36
    badge: anchors=TopRight position=-20,-20 size=48 ignoresLayout=true
        Picture sprite=icons/star
    button: width=120 height=96
        Picture color=FFD23F
        label: anchors=fill
            Text text=Go size=48
)");
        stage.templates.Add("list", "list: anchors=fill\n    Column spacing=24");
        const Ref<Node> list = stage.templates.Instantiate("list", stage.Root());
        for (int i = 0; i < 62; ++i) stage.templates.Instantiate("tile", *list);
    }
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
    AppStage app;
    Templates& templates = app.stage.templates;
    templates.Add("answer", R"(
answer: height=160
    Picture color=FFFFFF
    RoundBevelEffect radius=48 bevelDistance=18 bevelColor=KelmoJRPrimaryDark
    Row padding=24 spacing=24
    speaker: width=96
        Picture sprite=icons/speaker
    label: flexible=1
        Text size=76 color=KelmoJRVeryDark
)");
    templates.Add("question", R"(
question: anchors=fill
    Picture color=FAF4E8
    Column padding=40 spacing=32
    header: height=120
        Row spacing=24
        close: width=120
            Picture sprite=icons/close
        title: flexible=1
            Text text="Sums up to 20" size=64
    text: flexible=1
        Text text="5 + 7 = ?" size=96
    answers:
        Column spacing=16
        answer_1: answer label.text=10
        answer_2: answer label.text=11
        answer_3: answer label.text=12
        answer_4: answer label.text=13
    check: height=140
        Picture color=FFD23F
        RoundBevelEffect radius=48 bevelDistance=18
        label: anchors=fill
            Text text=Check size=64
)");
    for (auto _ : state) {
        const Ref<Node> screen = templates.Instantiate("question", app.stage.Root());
        state.PauseTiming();
        screen->DestroyNow();
        state.ResumeTiming();
    }
}
BENCHMARK(MakeAQuestionScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
