#include "testing/stage_tester.h"

#include "engine/files/files.h"
#include "engine/objects/console.h"
#include "engine/text/text.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Kelmo {

LeakCheck::~LeakCheck() {
    EXPECT_LE(RefTarget::alive, aliveBefore) << "objects are still alive: do some of them refer to each other?";
}

ErrorCheck::ErrorCheck() {
    Console::written.Add(*this, [this](const ConsoleLine& line) {
        if (line.kind == ConsoleKind::Error) found.append(line.text) += '\n';
    });
}

ErrorCheck::~ErrorCheck() {
    EXPECT_EQ(found, "") << "the engine has met something broken; a test that wants this takes the errors";
}

void StageTester::Step(int frames) {
    while (frames-- > 0) {
        line->Wait(5);
        line->Deliver();
        BeforeFrame();
        tested.workers.Wait(5);
        const auto start = std::chrono::steady_clock::now();
        tested.Step(1.0f / static_cast<float>(frameRate));
        frameTimes.push_back(
            std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
}

void StageTester::Until(const std::function<bool()>& condition, int frames) {
    for (; !condition(); Step())
        if (frames-- == 0) throw std::runtime_error("waited in vain; on screen:" + Dump());
}

// The nearest one that is on: lists keep old tiles switched off.
static Ref<Node> FindActive(Node& branch, const std::string& name) {
    std::vector<Node*> nodes{&branch};
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        if (nodes[i]->name == name && i > 0) return *nodes[i];
        for (const Ref<Node>& child : nodes[i]->Children())
            if (child->IsSwitchedOn()) nodes.push_back(child.Get());
    }
    return {};
}

Ref<Node> StageTester::Seek(const std::string& path) {
    Ref<Node> node = tested.Root();
    std::istringstream names(path);
    for (std::string name; std::getline(names, name, '.') && node;) node = FindActive(*node, name);
    return node;
}

Ref<Node> StageTester::Find(const std::string& path) {
    const Ref<Node> node = Seek(path);
    if (!node) throw std::runtime_error("no " + path + " on screen:" + Dump());
    return node;
}

static bool IsWithin(const Node* node, const Node& branch) {
    while (node && node != &branch) node = node->Parent();
    return node;
}

bool StageTester::CanTap(const std::string& path) {
    const Ref<Node> node = Seek(path);
    return node && CanTap(*node);
}

bool StageTester::CanTap(const Node& node) { return IsWithin(tested.TopmostAt(node.Bounds().Centre()).Get(), node); }

Vec2 StageTester::Reach(const Node& node) {
    const Vec2 place = node.Bounds().Centre();
    const Ref<Node> top = tested.TopmostAt(place);
    if (IsWithin(top.Get(), node)) return place;
    throw std::runtime_error("a finger on " + node.name + " meets " + (top ? top->name : "nothing"));
}

void StageTester::PutFinger(Vec2 place) {
    finger = place;
    if (hasMouse) {
        tested.pointers.Move(0, place);
        Step();
    }
    tested.pointers.Press(0, place);
}

void StageTester::Press(const std::string& path) {
    PutFinger(Reach(*Find(path)));
    Step();
}

void StageTester::Slide(const std::string& path) {
    const Vec2 start = finger, way = Find(path)->Bounds().Centre() - start;
    for (int i = 1; i <= 10; ++i) {
        tested.pointers.Move(0, finger = start + way * (static_cast<float>(i) / 10));
        Step();
    }
}

void StageTester::Release() {
    tested.pointers.Release(0, finger);
    Step();
}

void StageTester::Tap(const Node& node) {
    PutFinger(Reach(node));
    Release();
}

void StageTester::TapText(std::string_view text) {
    const auto texts = tested.Root().GetAllBelow<Text>();
    const auto found = std::ranges::find(texts, text, [](const Ref<Text>& shown) { return shown->text; });
    if (found == texts.end()) throw std::runtime_error(FormatText("nothing says \"{0}\" on screen:{1}", text, Dump()));
    PutFinger((*found)->node->Bounds().Centre());
    Release();
}

void StageTester::Drag(const std::string& from, const std::string& to) {
    Press(from);
    Slide(to);
    Release();
}

void StageTester::Type(std::string text) {
    tested.keyboard.Type(std::move(text));
    Step();
}

void StageTester::Type(Key key) {
    tested.keyboard.Press({key});
    Step();
}

Bitmap StageTester::Picture() {
    Painter painter;
    int frames = 0;
    do {  // until all that is on it has been decoded, but for the rest of a film
        Step();
        painter.Begin(tested.screen);
        tested.Draw(painter);
    } while (tested.workers.AreBusy() && ++frames < 10);
    return TestScreen().DrawOffscreen(painter, tested.screen.pixels);
}

void StageTester::SavePicture(const std::string& name) {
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
    out << ' ' << std::lround(from.x) << ',' << std::lround(from.y);
    out << ' ' << std::lround(size.x) << 'x' << std::lround(size.y);
    for (const Ref<Component>& component : node.Components())
        if (const std::string words = component->InWords(); !words.empty()) out << " \"" << words << '"';
    out << '\n';
    for (const Ref<Node>& child : node.Children()) DumpBranch(*child, indent + "  ", corner, out);
}

std::string StageTester::Dump() const {
    std::ostringstream out;
    out << '\n';
    const Vec2 corner = tested.Root().Bounds().min;
    for (const Ref<Node>& child : tested.Root().Children()) DumpBranch(*child, "", corner, out);
    return out.str();
}

}  // namespace Kelmo
