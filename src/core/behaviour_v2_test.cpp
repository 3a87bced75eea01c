#include "core/behaviour_v2.h"
#include "engine/scene/setting.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Title : public BehaviourV2 {
    DESCRIBED
public:
    void Show(std::string user) { shown = isReady ? std::move(user) : "too early"; }
    std::string shown;

private:
    void AfterAwake() override { isReady = true; }
    bool isReady = false;
};
DESCRIBE(Title)

class PageTop : public BehaviourV2 {
    DESCRIBED
public:
    void OnUser(const std::string& user) {
        title->Show(user);
        ++calls;
    }
    using BehaviourV2::ExecuteInNextFrame;

    Ref<Title> title;
    int calls = 0;
    bool hides = false;

private:
    void AfterAwake() override {
        if (hides) node->SetActive(false);
    }
};
DESCRIBE(PageTop, child<&T::title>(), property<&T::hides>(), on<&T::OnUser>("model://current/user"))

class Behaviour : public testing::Test {
protected:
    Ref<PageTop> Open(const std::string& properties = "") {
        app.templates.Add("page", "page:\n    PageTop " + properties + "\n    title:\n        Title");
        return app.Open("page")->Get<PageTop>();
    }
    TestApp app;
};

TEST_F(Behaviour, HearsTheBusWhileItIsEnabled) {
    app.bus->Publish("model://current/user", "Ada");
    const Ref<PageTop> header = Open();
    EXPECT_EQ(header->title->shown, "Ada") << "its children are ready when a stored payload arrives";
    EXPECT_EQ(header->calls, 1);
    header->node->SetActive(false);
    app.bus->Publish("model://current/user", "Bo");
    EXPECT_EQ(header->calls, 1);
    header->node->SetActive(true);
    EXPECT_EQ(header->title->shown, "Bo");
    EXPECT_EQ(header->calls, 2);
}

TEST_F(Behaviour, HearsTheBusWhenItHidesItselfAtOnce) {
    const Ref<PageTop> header = Open("hides=true");
    app.bus->Publish("model://current/user", "Ada");
    EXPECT_EQ(header->calls, 1);
}

TEST_F(Behaviour, RunsOneCallInTheNextFrame) {
    const Ref<PageTop> header = Open();
    std::string story;
    header->ExecuteInNextFrame([&] { story += "a"; });
    header->ExecuteInNextFrame([&] { story += "b"; });
    EXPECT_EQ(story, "");
    app.Step(2);
    EXPECT_EQ(story, "b");
    header->ExecuteInNextFrame([&] { story += "c"; });
    header->node->SetActive(false);
    header->ExecuteInNextFrame([&] { story += "d"; });
    header->node->SetActive(true);
    app.Step(2);
    EXPECT_EQ(story, "b");
}

TEST_F(Behaviour, MayGoBeforeItIsCreated) {
    Open();
    app.templates.Check("page", app.stage);
}

TEST_F(Behaviour, StaysWithoutBusUntilThereIsAGraph) {
    ObjectGraph::main = nullptr;
    const Ref<PageTop> header = Open();
    header->node->SetActive(false);
    ObjectGraph::main = &app.graph;
    header->node->SetActive(true);
    app.bus->Publish("model://current/user", "Ada");
    EXPECT_EQ(header->calls, 1);
}

}  // namespace
}  // namespace Kelmo
