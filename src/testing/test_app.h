// The app without a window, for tests: virtual frames, taps by name, the layout as text.
#pragma once

#include "core/bus.h"
#include "core/object_graph.h"
#include "engine/drawing/bitmap.h"
#include "engine/scene/stage.h"
#include "engine/scene/templates.h"
#include "testing/test_looks.h"
#include "testing/test_network.h"

namespace Kelmo {

class TestApp : public IBusDelegate {
    // Fails the test when objects outlive the app. The first member, so that it is the last to go.
    struct LeakCheck {
        const int aliveBefore = RefTarget::alive;
        ~LeakCheck();
    } leakCheck;

    struct ErrorCheck : RefTarget {
        std::string found;
        ErrorCheck();
        ~ErrorCheck();
    };
    const Ref<ErrorCheck> errors = Make<ErrorCheck>();

public:
    static constexpr Vec2 phone{1080, 1920}, phoneOnItsSide{2560, 1440}, tablet{1920, 1920};

    explicit TestApp(Vec2 canvas = phone);
    ~TestApp();

    Ref<Node> Open(const std::string& screen);
    Ref<Node> OpenText(std::string text);  // of a template
    void Step(int frames = 1);
    void Until(const std::function<bool()>& condition, int frames);  // throws when they pass in vain

    // Paths are names of nodes, each within the one before: "answer_2.speaker".
    Ref<Node> Find(const std::string& path);  // the nearest one that is switched on; throws when there is none
    void Tap(const std::string& path);        // throws unless a finger could: nothing covers the node
    void Press(const std::string& path);      // likewise; the finger stays there
    void Slide(const std::string& path);      // to it, in 10 frames
    void Release();
    void Drag(const std::string& from, const std::string& to);
    void Type(std::string text);
    void Type(Key);

    std::string Dump() const;  // a line per node: name, lower left corner, size, and what it says
    Bitmap Picture();          // of the screen, at the size that stage.screen says
    void SavePicture(const std::string& name);  // to build/pictures, for those who want to see what they build

    // Exceptions that nobody caught and mistakes in files, a line each. What is left of them fails the test.
    std::string TakeErrors() { return std::exchange(errors->found, {}); }

    ObjectGraph graph;
    Ref<Bus> bus;
    Stage stage;
    const Ref<TestNetwork> network = Make<TestNetwork>(stage.clock);
    Ref<TestLooks> segmentation;
    Templates& templates = stage.templates;
    Assets& assets = stage.assets;
    Vec2 finger;  // where it was last

private:
    Vec2 Reach(const std::string& path);
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;
};

}  // namespace Kelmo
