#include "account/users/base_user.h"
#include "bench/bare_meshes.h"
#include "bench/display.h"
#include "core/signals/mission_signals.h"
#include "core/signals/user_signals.h"
#include "engine/models/figure.h"
#include "mission/question/did_you_know_model.h"
#include "mission/question/mission_screen.h"
#include "testing/mission_app.h"

namespace Kelmo {
namespace {

// One avatar that moves among seven statues of others, on a floor that fills the rest of the picture.
void DrawWorldOf30000Triangles(benchmark::State& state) {
    Display display;
    TestApp app(smallWindow);
    const Ref<Node> world = app.OpenText(R"(world: anchors=fill
    World
    eye: place=0,4,-3.2 rotation=45,0,0
        WorldCamera background=7FD0FF
    floor: rotation=90,0,0
        MeshRenderer
    avatar: place=0.5,0,-1.5 rotation=0,180,0
        Figure model=Essentials/Avatars/default clips=Essentials/avatar-clips
        Animator animation=avatar
)");
    const Material lit{.shader = &shaders::toy, .blend = Blend::None};
    app.Find("floor")->Get<MeshRenderer>()->submeshes = {{TriangleMesh::Rectangle({{-20, -20}, {20, 20}}), lit}};
    for (int i = 1; const std::string name : {"frog", "panda", "bee", "tiger", "owl", "unicorn", "dragon"}) {
        const ModelHandle model = app.stage.Shared<Models>().Find("Essentials/Avatars/" + name);
        Node& statue = world->AddChild(name);
        statue.SetLocalPosition({i % 2 ? -0.5f : 0.5f, 0, static_cast<float>(i / 2) * 1.2f - 1.5f});
        statue.Add<MeshRenderer>().submeshes = model->parts[model->IndexOf(name)].submeshes;
        ++i;
    }
    const auto ours = [&] {
        app.Step();
        display.DrawWhole(app.stage);
    };
    ours();
    const BareMeshes bare(display.painter.targets.at(0)->passes.at(0));
    Compare(state, [&] { return display.SecondsToShow(ours); },
            [&] { return display.SecondsToShow([&] { bare.Draw(smallWindow.x, smallWindow.y); }); });
}
BENCHMARK(DrawWorldOf30000Triangles)->UseManualTime()->Unit(benchmark::kMillisecond);

// The card after an answer, against the same screen without the avatar on it.
void DrawScreenWithAvatar(benchmark::State& state) {
    Display display;
    MissionApp app;
    app.stage.screen.pixels = smallWindow;
    app.bus->Publish(UserSignals::model_CurrentUser, Make<BaseUser>());
    app.Play("sums/tafels/1");
    app.Until([&] { return bool(app.Question()); }, 150);
    const auto fact = app.graph.Get<App::Mission::DidYouKnowModel>();
    fact->SetJsonQuestion({{"did_you_know", "Bees dance."}});
    app.bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_show,
                     App::Mission::IMissionScreenModel{fact, nullptr});
    app.Step(60);
    const Ref<Node> avatar = app.Find("avatar_figure");
    const auto frame = [&](bool withAvatar) {
        avatar->WorldNode()->scale.x = avatar->WorldNode()->scale.y = withAvatar ? 1 : 0;
        app.Step();
        return display.SecondsToShow([&] { display.DrawWhole(app.stage); });
    };
    Compare(state, [&] { return frame(true); }, [&] { return frame(false); });
}
BENCHMARK(DrawScreenWithAvatar)->UseManualTime()->Unit(benchmark::kMillisecond);

// At its worst, in the middle of a fade.
void PoseAvatar(benchmark::State& state) {
    TestApp app;
    Figure& figure = *app.OpenText("avatar:\n    Figure model=Essentials/Avatars/default clips=Essentials/avatar-clips")
                          ->Get<Figure>();
    figure.Play("Run");
    const float seconds = figure.Play("Idle2", 100);
    float time = 0;
    for (auto _ : state) {
        figure.SetTime(time = std::fmod(time + 0.016f, seconds));
        benchmark::DoNotOptimize(figure.Joints().data());
    }
}
BENCHMARK(PoseAvatar)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Kelmo
