// The app without a window, for tests: virtual frames, taps by name, the layout as text.
#pragma once

#include "core/bus.h"
#include "core/object_graph.h"
#include "testing/stage_tester.h"
#include "testing/test_looks.h"

namespace Kelmo {

class TestApp : public StageTester, public IBusDelegate {
    const LeakCheck leakCheck;
    const Ref<ErrorCheck> errors = Make<ErrorCheck>();

public:
    static constexpr Vec2 phone{1080, 1920}, phoneOnItsSide{2560, 1440}, tablet{1920, 1920};

    explicit TestApp(Vec2 canvas = phone);
    ~TestApp() override;

    Ref<Node> Open(const std::string& screen);
    Ref<Node> OpenText(std::string text);  // of a template

    // Exceptions that nobody caught and mistakes in files, a line each. What is left of them fails the test.
    std::string TakeErrors() { return std::exchange(errors->found, {}); }

    ObjectGraph graph;
    Ref<Bus> bus;
    Stage stage;
    const Ref<TestNetwork> network = Make<TestNetwork>(stage.clock);
    Ref<TestLooks> segmentation;
    Templates& templates = stage.templates;
    Assets& assets = stage.assets;

private:
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;
};

}  // namespace Kelmo
