#include "bench/bare_quads.h"
#include "bench/display.h"
#include "junior/elements/taps.h"
#include "testing/island_app.h"

namespace Kelmo::Junior {
namespace {

constexpr Vec2 onItsSide{960, 540}, tablet{2560, 1600};

// All seven areas of the beach, with all that is built there, and a child that stands or walks to and fro.
class FullWorld : public IslandApp {
public:
    explicit FullWorld(Vec2 window = onItsSide, bool walks = true) : IslandApp(window), walks(walks) {
        EnterGrown("beach", 7);
        for (const Ref<AreaModel>& area : Scene().AreaManager->GetUnlockedAreaModelsAvailable())
            Use<ElementMapperController>().CreateElement(area->pattern->GetElement());
        Wait(3);
        frameRate = 60;
    }

    double SecondsOfStep() {
        if (walks && frames++ % 120 == 0) Use<TapController>().TriggerPositionTap({side = -side, 0, 2});
        Step();
        return frameTimes.back() / 1000;
    }

private:
    const bool walks;
    int frames = 0;
    float side = 5;
};

// One rectangle for the ground, and the triangles of all that stands on it.
std::vector<BareQuads::Vertex> TrianglesOf(const Pass& pass, Vec2 window) {
    std::vector<BareQuads::Vertex> triangles;
    const auto add = [&](Vec2 share, Vec2 uv) {
        triangles.push_back({share.x * window.x, share.y * window.y, uv.x, uv.y, {255, 255, 255, 255}});
    };
    for (const Vec2 corner : {Vec2{0, 0}, {1, 0}, {0, 1}, {0, 1}, {1, 0}, {1, 1}}) add(corner, corner);
    for (const MeshVertex& vertex : pass.vertices)
        add(((pass.projection * (pass.view * vertex.position)).Flat() + Vec2{1, 1}) * 0.5f, vertex.uv);
    return triangles;
}

void DrawFullIsland(benchmark::State& state, Vec2 window, bool walks = true) {
    Display display{.window = window};
    FullWorld app(window, walks);
    BareQuads bare(static_cast<int>(window.x), static_cast<int>(window.y), 0);
    const auto ours = [&] {
        return app.SecondsOfStep() + display.SecondsToShow([&] { display.DrawWhole(app.stage); });
    };
    for (int frame = 0; frame < 10; ++frame) ours();
    Compare(state, ours, [&] {
        const auto triangles = TrianglesOf(display.painter.targets.at(0)->passes.at(0), window);
        return display.SecondsToShow([&] { bare.DrawTriangles(triangles); });
    });
}
BENCHMARK_CAPTURE(DrawFullIsland, onItsSide, onItsSide)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawFullIsland, onATablet, tablet)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawFullIsland, standing, onItsSide, false)->UseManualTime()->Unit(benchmark::kMillisecond);

void StepFullIsland(benchmark::State& state) {
    FullWorld app;
    for (auto _ : state) state.SetIterationTime(app.SecondsOfStep());
}
BENCHMARK(StepFullIsland)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(600);

// From the moment when the screen is black to the first picture of a full world that has been visited before.
void GoThroughPortal(benchmark::State& state) {
    Display display{.window = onItsSide};
    FullWorld app;
    display.DrawWhole(app.stage);
    const auto beach = Make<Href>();
    beach->href = "/worlds/beach";
    for (auto _ : state) {
        app.Enter("home");
        const Ref<RefTarget> thisTime = Make<RefTarget>();
        WorldApiController& worlds = app.Use<WorldApiController>();
        worlds.OnWorldLoaded.Add(*thisTime, [](const Ref<WorldModel>& world) { IslandApp::Grow(*world, 7); });
        state.SetIterationTime(display.SecondsToShow([&] {
            worlds.FetchWorld(beach);
            app.WaitUntil([&] { return app.Sees("scene_world.area"); });
            display.DrawWhole(app.stage);
        }));
    }
}
BENCHMARK(GoThroughPortal)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace Kelmo::Junior
