// What every test of a stage can do: step virtual frames, use a finger and keys, read and draw the screen.
#pragma once

#include "core/engine.h"
#include "engine/drawing/bitmap.h"
#include "engine/scene/stage.h"
#include "testing/test_network.h"

namespace Kelmo {

bool IsWithin(const Node* node, const Node& branch);
std::string PathOf(const Node&);  // its name after those of all it is in

// Fails the test when objects outlive the app. To be its first member, so that it is the last to go.
struct LeakCheck {
    const int aliveBefore = RefTarget::alive;
    ~LeakCheck();
};

// Fails the test when the engine has complained of something and nobody has looked.
struct ErrorCheck : RefTarget {
    std::string found;
    ErrorCheck();
    ~ErrorCheck();
};

class StageTester {
public:
    void Step(int frames = 1);
    void Until(const std::function<bool()>& condition, int frames);  // throws when they pass in vain

    // Paths are names of nodes, each within the one before: "answer_2.speaker".
    Ref<Node> Find(const std::string& path);  // the nearest one that is switched on; throws when there is none
    bool Sees(const std::string& path) { return Seek(path) != nullptr; }
    bool CanTap(const std::string& path);  // whether a finger could: nothing covers the node
    bool CanTap(const Node&);
    void Tap(const std::string& path) { Tap(*Find(path)); }
    void Tap(const Node&);                // throws when a finger could not
    void TapText(std::string_view text);  // what says so
    void Press(const std::string& path);  // like a tap, but the finger stays there
    void Slide(const std::string& path);  // to it, in 10 frames
    void Release();
    void Drag(const std::string& from, const std::string& to);
    void Type(std::string text);
    void Type(Key);

    std::string Dump() const;  // a line per node: name, lower left corner, size, and what it says
    Bitmap Picture();          // of the screen, at the size that stage.screen says
    void SavePicture(const std::string& name);  // to build/pictures, for those who want to see what they build

    int frameRate = 60;
    bool hasMouse = false;          // it also moves over the screen while it is up
    Vec2 finger;                    // where it was last, or the mouse
    std::vector<float> frameTimes;  // in real milliseconds, without drawing

protected:
    StageTester(Stage& stage, const Ref<TestNetwork>& network) : tested(stage), line(network) {}
    virtual ~StageTester() = default;
    virtual void BeforeFrame() {}

private:
    Ref<Node> Seek(const std::string& path);
    Vec2 Reach(const Node&);
    void PutFinger(Vec2 place);

    Stage& tested;
    const Ref<TestNetwork>& line;
};

}  // namespace Kelmo
