// The app without a window, for tests: virtual frames, taps by name, the layout as text.
#pragma once

#include "core/bus.h"
#include "core/object_graph.h"
#include "engine/drawing/bitmap.h"
#include "engine/scene/stage.h"
#include "engine/scene/templates.h"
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
    TestApp();
    ~TestApp();

    Ref<Node> Open(const std::string& screen);
    Ref<Node> OpenText(std::string text);  // of a template
    void Step(int frames = 1);
    void Until(const std::function<bool()>& condition, int frames);  // throws when they pass in vain
    void Tap(const std::string& name);  // throws unless a finger could: the node is there, and nothing covers it
    Bitmap Picture();                   // of the screen, at the size that stage.screen says
    std::string Dump() const;           // a line per node: name, lower left corner, size, and what it says

    // Exceptions that nobody caught and mistakes in files, a line each. What is left of them fails the test.
    std::string TakeErrors() { return std::exchange(errors->found, {}); }

    ObjectGraph graph;
    Ref<Bus> bus;
    Stage stage{{1080, 1920}};
    const Ref<TestNetwork> network = Make<TestNetwork>(stage.clock);
    Templates& templates = stage.templates;
    Assets& assets = stage.assets;

private:
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;
};

}  // namespace Kelmo
