#include "testing/stage_tester.h"

#include "engine/files/files.h"
#include "engine/objects/console.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "testing/test_screen.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Kelmo {

bool IsWithin(const Node* node, const Node& branch) {
    while (node && node != &branch) node = node->Parent();
    return node;
}

std::string PathOf(const Node& node) {
    const Node* const parent = node.Parent();
    return parent && parent->Parent() ? PathOf(*parent) + "." + node.name : node.name;
}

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

bool StageTester::CanTap(const std::string& path) {
    const Ref<Node> node = Seek(path);
    return node && CanTap(*node);
}

static bool IsOnScreen(const Stage& stage, Vec2 place) { return stage.Root().Bounds().Contains(place); }

static Ref<Node> TouchedAt(const Stage& stage, Vec2 place) {
    return IsOnScreen(stage, place) ? stage.TopmostAt(place) : nullptr;
}

bool StageTester::CanTap(const Node& node) { return IsWithin(TouchedAt(tested, node.Bounds().Centre()).Get(), node); }

static std::runtime_error Missed(const std::string& goal, const Ref<Node>& met) {
    return std::runtime_error("a finger on " + goal + " meets " + (met ? met->name : "nothing"));
}

Vec2 StageTester::Reach(const Node& node) {
    const Vec2 place = node.Bounds().Centre();
    const Ref<Node> top = TouchedAt(tested, place);
    if (IsWithin(top.Get(), node)) return place;
    throw Missed(node.name, top);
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
    const Vec2 start = finger, goal = Find(path)->Bounds().Centre(), way = goal - start;
    if (!IsOnScreen(tested, goal)) throw std::runtime_error(path + " is off the screen");
    for (int i = 1; i <= 10; ++i) {
        tested.pointers.Move(0, finger = start + way * (static_cast<float>(i) / 10));
        Step();
    }
}

void StageTester::Release() {
    if (!IsOnScreen(tested, finger)) throw std::runtime_error("no finger gets beyond the edge of the screen");
    tested.pointers.Release(0, finger);
    Step();
}

void StageTester::Tap(const Node& node) {
    PutFinger(Reach(node));
    Release();
}

// What hears a tap on a node: itself, or what it stands on.
static const Node* ListenerOf(const Node* node) {
    const auto hears = [](const Ref<Component>& component) {
        const Component* const heard = component.Get();
        return dynamic_cast<const ClickHandler*>(heard) || dynamic_cast<const PressHandler*>(heard);
    };
    while (node && std::ranges::none_of(node->Components(), hears)) node = node->Parent();
    return node;
}

void StageTester::TapText(std::string_view text) {
    auto texts = tested.Root().GetAllBelow<Text>();
    std::erase_if(texts, [&](const Ref<Text>& shown) { return shown->text != text; });
    if (texts.empty()) throw std::runtime_error(FormatText("nothing says \"{0}\" on screen:{1}", text, Dump()));
    const auto isCovered = [&](const Ref<Text>& shown) {
        const Ref<Node> top = TouchedAt(tested, shown->node->Bounds().Centre());
        return !top || ListenerOf(top.Get()) != ListenerOf(shown->node);
    };
    const auto found = std::ranges::find_if_not(texts, isCovered);
    if (found == texts.end())
        throw Missed(std::string(text), TouchedAt(tested, texts.front()->node->Bounds().Centre()));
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
