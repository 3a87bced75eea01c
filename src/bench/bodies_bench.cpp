#include "bench/compare.h"
#include "engine/files/modules.h"
#include "engine/physics/physics.h"
#include "engine/skeleton/skeleton.h"
#include "engine/skeleton/skeletons.h"

namespace Engine {
namespace {

void PoseABoss(benchmark::State& state) {
    Skeletons skeletons;
    skeletons.folder = SOURCE_FOLDER "/assets/art/skeletons";
    const Ref<SkeletonAsset> boss = skeletons.Find("Monster002");
    const SkeletonAnimation& happy = *boss->data.FindAnimation("Happy");
    Skeleton skeleton(boss->data);
    float time = 0;
    for (auto _ : state) {
        time = std::fmod(time + 1.0f / 60, happy.seconds);
        skeleton.Pose(happy, time);
        skeleton.PlaceBones();
        benchmark::DoNotOptimize(skeleton.bones.data());
    }
}
BENCHMARK(PoseABoss)->Unit(benchmark::kMicrosecond);

// A heap of boxes that tumbles for three seconds.
constexpr int boxCount = 200, stepCount = 150;
constexpr Vec3 groundSize{200, 2, 200}, groundPlace{0, -1, 0};
Vec3 PlaceOfBox(int i) { return {i % 10 * 1.1f + i / 10 % 2 * 0.4f, 1 + i / 10 * 1.3f, 0}; }

// The library's bodies and steps, without nodes and without a word about contacts.
double SecondsOfLibrary(const char* module) {
    const auto make = FindInModule<SimulationMaker>(module, "MakeSimulation");
    const std::unique_ptr<Simulation> simulation(make({0, -9.81f, 0}));
    std::vector<std::unique_ptr<SimulatedBody>> bodies;
    bodies.emplace_back(simulation->AddBody({groundPlace, {}}))->SetShapes({{.size = groundSize, .friction = 0.6f}});
    for (int i = 0; i < boxCount; ++i) {
        bodies.emplace_back(simulation->AddBody({PlaceOfBox(i), {}}));
        bodies.back()->SetShapes({{.size = {1, 1, 1}, .friction = 0.6f}});
        bodies.back()->SetSettings({});
    }
    simulation->Step();
    return SecondsOf([&] {
        for (int i = 0; i < stepCount; ++i) simulation->Step();
    });
}

template <class Kind>
double SecondsOfStage() {
    Stage stage({1080, 1920});
    Node& world = stage.Root().AddChild("world");
    world.holdsWorld = true;
    Kind& physics = world.Add<Kind>();
    Node& ground = world.AddChild("ground");
    ground.SetLocalPosition(groundPlace);
    ground.Add<BoxCollider>().size = groundSize;
    for (int i = 0; i < boxCount; ++i) {
        Node& box = world.AddChild("box");
        box.SetLocalPosition(PlaceOfBox(i));
        box.Add<Rigidbody>();
        box.Add<BoxCollider>();
    }
    physics.Step();
    return SecondsOf([&] {
        for (int i = 0; i < stepCount; ++i) physics.Step();
    });
}

template <class Kind>
void Step200Bodies(benchmark::State& state) {
    const char* const module = std::is_same_v<Kind, Physics2D> ? "physics-2d" : "physics-3d";
    Compare(state, [] { return SecondsOfStage<Kind>() / stepCount; },
            [&] { return SecondsOfLibrary(module) / stepCount; });
}
BENCHMARK(Step200Bodies<Physics>)->UseManualTime()->Iterations(9)->Unit(benchmark::kMicrosecond);
BENCHMARK(Step200Bodies<Physics2D>)->UseManualTime()->Iterations(9)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Engine
