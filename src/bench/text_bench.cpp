#include "engine/scene/stage.h"
#include "engine/text/fonts.h"
#include "engine/text/text.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

constexpr std::string_view passage =
    "Der <b>Marienkäfer</b> krabbelt über die Wiese und wünscht sich einen Regenschirm. Zażółć gęślą jaźń, "
    "„sagt der Käfer“, und 7 × 8 = 56 …";

void ShapeAPassage(benchmark::State& state) {
    Fonts fonts;
    const Ref<Font> font = fonts.Get("Nunito-Bold");
    for (auto _ : state) benchmark::DoNotOptimize(ShapedText(ReadTags(passage), font, {}));
}
BENCHMARK(ShapeAPassage);

void FitAPassageIntoABox(benchmark::State& state) {
    Fonts fonts;
    const ShapedText text(ReadTags(passage), fonts.Get("Nunito-Bold"), {});
    const TextStyle style{.size = 96, .smallestSize = 20};
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout(text, style, {{}, {900, 300}}));
}
BENCHMARK(FitAPassageIntoABox);

// A frame's share of the texts on a full screen, when nothing moves.
void Draw50UnchangedTexts(benchmark::State& state) {
    Stage stage({1080, 1920});
    for (int i = 0; i < 50; ++i) {
        Node& node = stage.Root().AddChild("label");
        node.size = {900, 36};
        node.position.y = static_cast<float>(900 - 36 * i);
        Text& text = node.Add<Text>();
        text.style.size = 30;
        text.text = "Aufgabe " + std::to_string(i) + ": Wie viele Käfer sitzen auf der Wiese?";
    }
    stage.LayOut();
    Painter painter;
    for (auto _ : state) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
    }
}
BENCHMARK(Draw50UnchangedTexts)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
