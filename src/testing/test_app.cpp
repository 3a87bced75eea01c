#include "testing/test_app.h"

#include "core/modelizer.h"
#include "core/platform/platform.h"
#include "core/utilities/canvas_size_notifier.h"
#include "engine/database/preferences.h"
#include "engine/objects/random.h"
#include "engine/sound/speaker.h"
#include "engine/time/moment.h"

namespace Kelmo {

TestApp::TestApp(Vec2 canvas) : StageTester(stage, network), stage(canvas) {
    using namespace std::chrono;
    SetTimeSource([this, start = sys_days(2024y / March / 4) + 9h] {
        return start + round<milliseconds>(duration<double>(stage.clock.real));
    });
    Random::Seed(1);
    ObjectGraph::main = &graph;
    bus = Make<Bus>(*this);
    graph.Provide(bus);
    graph.Provide<Http>(network);
    graph.Provide(Make<Preferences>(":memory:"));
    graph.Provide<IModelizer>(Make<Modelizer>());
    segmentation = Make<TestLooks>(stage, bus);
    graph.RegisterModule(segmentation);
    graph.Provide<Node>(stage.Root(), "mainCanvas");
    graph.Provide<CanvasSizeNotifier>(stage.Root().Add<CanvasSizeNotifier>(), "canvasSizeNotifier");
    AddFiles(stage, SOURCE_FOLDER);
    stage.Shared<Speaker>().isSilent = true;
}

TestApp::~TestApp() { SetTimeSource(nullptr); }

Ref<Node> TestApp::Open(const std::string& screen) {
    const Ref<Node> node = templates.Instantiate(screen, stage.Root());
    Step();
    return node;
}

Ref<Node> TestApp::OpenText(std::string text) {
    templates.Add("test", std::move(text));
    return Open("test");
}

void TestApp::DelayedPublish(std::string command, Payload payload) {
    stage.AtEndOfFrame([this, command, payload] { bus->Publish(command, payload); });
}

void TestApp::DelayedRegister(const Ref<Object>& target) {
    stage.AtEndOfFrame([this, target] {
        if (target) bus->Register(*target);
    });
}

}  // namespace Kelmo
