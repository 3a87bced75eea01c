#include "testing/test_app.h"

#include "app/platform/platform.h"
#include "core/modelizer.h"
#include "core/utilities/canvas_size_notifier.h"
#include "engine/canvas/canvas.h"
#include "engine/database/preferences.h"
#include "engine/files/files.h"
#include "engine/objects/console.h"
#include "engine/objects/random.h"
#include "engine/sound/speaker.h"
#include "engine/time/moment.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Kelmo {

TestApp::LeakCheck::~LeakCheck() {
    EXPECT_LE(RefTarget::alive, aliveBefore) << "objects are still alive: do some of them refer to each other?";
}

TestApp::ErrorCheck::ErrorCheck() {
    Console::written.Add(*this, [this](const ConsoleLine& line) {
        if (line.kind == ConsoleKind::Error) found.append(line.text) += '\n';
    });
}

TestApp::ErrorCheck::~ErrorCheck() {
    EXPECT_EQ(found, "") << "the engine has met something broken; a test that wants this takes the errors";
}

TestApp::TestApp(Vec2 canvas) : stage(canvas) {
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
    graph.Provide<Canvas>(stage.Root().Add<Canvas>(), "mainCanvas");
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

void TestApp::Step(int frames) {
    while (frames-- > 0) {
        network->Wait(5);
        network->Deliver();
        stage.workers.Wait(5);
        stage.Step(1.0f / 60);
    }
}

void TestApp::Until(const std::function<bool()>& condition, int frames) {
    for (; !condition(); Step())
        if (frames-- == 0) throw std::runtime_error("waited in vain; on screen:" + Dump());
}

// The nearest one that is on: lists keep old tiles switched off.
static Ref<Node> FindActive(const Ref<Node>& branch, const std::string& name) {
    std::vector<Ref<Node>> nodes{branch};
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        const Ref<Node> node = nodes[i];
        if (node->name == name && node != branch) return node;
        std::ranges::copy_if(node->Children(), std::back_inserter(nodes), &Node::IsSwitchedOn, &Ref<Node>::operator*);
    }
    return {};
}

Ref<Node> TestApp::Find(const std::string& path) {
    Ref<Node> node = stage.Root();
    std::istringstream names(path);
    for (std::string name; std::getline(names, name, '.') && node;) node = FindActive(node, name);
    if (!node) throw std::runtime_error("no " + path + " on screen:" + Dump());
    return node;
}

Vec2 TestApp::Reach(const std::string& path) {
    const Ref<Node> node = Find(path);
    const Vec2 place = node->Bounds().Centre();
    const Ref<Node> top = stage.TopmostAt(place);
    const Node* hit = top.Get();
    while (hit && hit != node.Get()) hit = hit->Parent();
    if (!hit) throw std::runtime_error("a finger on " + path + " meets " + (top ? top->name : "nothing"));
    return place;
}

void TestApp::Press(const std::string& path) {
    stage.pointers.Press(0, finger = Reach(path));
    Step();
}

void TestApp::Slide(const std::string& path) {
    const Vec2 start = finger, way = Find(path)->Bounds().Centre() - start;
    for (int i = 1; i <= 10; ++i) {
        stage.pointers.Move(0, finger = start + way * (static_cast<float>(i) / 10));
        Step();
    }
}

void TestApp::Release() {
    stage.pointers.Release(0, finger);
    Step();
}

void TestApp::Tap(const std::string& path) {
    stage.pointers.Press(0, finger = Reach(path));
    Release();
}

void TestApp::Drag(const std::string& from, const std::string& to) {
    Press(from);
    Slide(to);
    Release();
}

void TestApp::Type(std::string text) {
    stage.keyboard.Type(std::move(text));
    Step();
}

void TestApp::Type(Key key) {
    stage.keyboard.Press({key});
    Step();
}

Bitmap TestApp::Picture() {
    Painter painter;
    do {  // until all that is on it has been decoded
        Step();
        painter.Begin(stage.screen);
        stage.Draw(painter);
    } while (stage.workers.AreBusy());
    return TestScreen().DrawOffscreen(painter, stage.screen.pixels);
}

void TestApp::SavePicture(const std::string& name) {
    Engine::WriteFile(SOURCE_FOLDER "/build/pictures/" + name + ".png", EncodePng(Picture()));
}

static void DumpBranch(const Node& node, const std::string& indent, Vec2 corner, std::ostream& out) {
    out << indent << node.name;
    if (!node.IsActive()) {
        out << " (off)\n";
        return;
    }
    const Rect bounds = node.Bounds();
    const Vec2 from = bounds.min - corner, size = bounds.Size();
    out << ' ' << std::lround(from.x) << ',' << std::lround(from.y) << ' ' << std::lround(size.x) << 'x' << std::lround(size.y);
    for (const Ref<Component>& component : node.Components())
        if (const std::string words = component->InWords(); !words.empty()) out << " \"" << words << '"';
    out << '\n';
    for (const Ref<Node>& child : node.Children()) DumpBranch(*child, indent + "  ", corner, out);
}

std::string TestApp::Dump() const {
    std::ostringstream out;
    out << '\n';
    const Vec2 corner = stage.Root().Bounds().min;
    for (const Ref<Node>& child : stage.Root().Children()) DumpBranch(*child, "", corner, out);
    return out.str();
}

}  // namespace Kelmo
