#include "bench/bare_quads.h"
#include "bench/compare.h"
#include "engine/drawing/picture.h"
#include "engine/drawing/renderer.h"
#include "engine/window/surface.h"

#include <GLES3/gl3.h>

namespace Engine {
namespace {

// 2,000 pictures that all move, against a loop that does nothing but draw as many.
void Draw2000Pictures(benchmark::State& state) {
    constexpr int width = 1280, height = 800, count = 2000;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const Surface surface("Benchmark", {width, height});
    unsetenv("SDL_VIDEODRIVER");
    BareQuads bare(width, height, count);

    Stage stage({width, height});
    Renderer renderer;
    Painter painter;
    const auto texture = std::make_shared<Texture>(Bitmap(48, 48));
    const Ref<Sprite> sprite = Make<Sprite>(texture);
    for (int i = 0; i < count; ++i) {
        Node& node = stage.Root().AddChild("picture");
        node.size = {48, 48};
        node.Add<Picture>().sprite = sprite;
    }
    stage.draw = [&](Stage&) {
        painter.Begin(stage.screen);
        stage.Draw(painter);
        renderer.Draw(painter, stage.screen.pixels);
    };

    int frame = 0;
    const auto show = [&](auto draw) {
        return SecondsOf([&] {
            draw();
            surface.Show();
            glFinish();
        });
    };
    const auto ours = [&] {
        for (int i = 0; i < count; ++i) {
            const auto x = static_cast<float>((i * 37 + frame) % width);
            const auto y = static_cast<float>((i * 91 + frame) % height);
            stage.Root().Children()[i]->position = {x - width / 2, y - height / 2};
        }
        stage.Step(1.0f / 60);
    };
    Compare(state, [&] { return show(ours); }, [&] { return show([&] { bare.Draw(++frame); }); });
}
BENCHMARK(Draw2000Pictures)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Engine
