#include "engine/drawing/graphic.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string story;  // what the tests below have seen happen, in order

void Tell(const std::string& event) { story += (story.empty() ? "" : ", ") + event; }
std::string TakeStory() { return std::exchange(story, {}); }

class Witness : public Component {
    DESCRIBED
    void OnCreated() override { Tell(node->name + " created"); }
    void OnEnabled() override { Tell(node->name + " enabled"); }
    void OnStarted() override { Tell(node->name + " started"); }
    void OnUpdate(float) override { Tell(node->name + " updated"); }
    void OnDisabled() override { Tell(node->name + " disabled"); }
    void OnDestroyed() override { Tell(node->name + " destroyed"); }
};
DESCRIBE(Witness)

class Shade : public Graphic {
    DESCRIBED
};
DESCRIBE(Shade, extends<Graphic>())

class Scene : public testing::Test {
protected:
    Scene() { story.clear(); }

    Ref<Node> Instantiate(std::string text) {
        app.templates.Add("test", std::move(text));
        return app.templates.Instantiate("test", app.stage.Root());
    }

    TestApp app;
};

TEST_F(Scene, RunsHooksInOrder) {
    const Ref<Node> parent = Instantiate(R"(
parent:
    Witness
    hidden: active=false
        Witness
    child:
        Witness
)");
    EXPECT_EQ(TakeStory(), "parent created, hidden created, child created, parent enabled, child enabled");
    app.Step();
    EXPECT_EQ(TakeStory(), "parent started, child started, parent updated, child updated");

    const Ref<Node> child = parent->Find("child");
    child->Destroy();
    EXPECT_TRUE(child) << "destroyed at the end of the frame only";
    parent->SetActive(false);
    EXPECT_EQ(TakeStory(), "parent disabled, child disabled");
    app.Step();
    EXPECT_EQ(TakeStory(), "child destroyed");
    EXPECT_FALSE(child);
}

TEST_F(Scene, RoutinesWaitAndEndWithTheirOwner) {
    const Ref<Node> node = Instantiate("node:\n    Shade");
    const auto inner = []() -> Routine {
        co_await EndOfFrame();
        Tell("end of frame");
    };
    const auto outer = [](Ref<Node> node, Routine inner) -> Routine {
        Tell("begun");
        co_await NextFrame();
        Tell("next frame");
        co_await inner;
        co_await Seconds(0.1f);
        Tell("later");
        node->SetActive(false);
        co_await NextFrame();
        Tell("never");
    };
    node->Get<Shade>()->Start(outer(node, inner()));
    EXPECT_EQ(TakeStory(), "begun");
    app.Step();
    EXPECT_EQ(TakeStory(), "next frame, end of frame");
    app.Step(20);
    EXPECT_EQ(TakeStory(), "later");
}

TEST_F(Scene, CompletingASequenceMakesTheRemainingCallsOnce) {
    const Ref<Node> node = Instantiate("node:\n    Shade");
    Ref<Sequence> sequence = node->Get<Shade>()->Animate()
        .Append(To<&Node::position, &Vec2::x>(*node, 100, 1, ease::Linear))
        .Join(To<&Node::size>(*node, {50, 50}, 0.5f))
        .Call([] { Tell("arrived"); })
        .Call([&] { sequence->Complete(); })
        .Wait(1)
        .Call([] { Tell("rested"); })
        .Insert(0.25f, [] { Tell("quarter"); });
    app.Step(30);
    EXPECT_NEAR(node->position.x, 50, 0.01);
    EXPECT_EQ(node->size, (Vec2{50, 50}));
    EXPECT_EQ(TakeStory(), "quarter");

    sequence->Complete();
    EXPECT_EQ(node->position.x, 100);
    EXPECT_EQ(TakeStory(), "arrived, rested");
    EXPECT_FALSE(sequence) << "it has ended";
}

TEST_F(Scene, OnlyTheTopmostNodeIsTapped) {
    Instantiate(R"(
screen: anchors=fill
    below: anchors=fill
        Shade
    above: anchors=fill
        Shade
)");
    app.Step();
    EXPECT_NO_THROW(app.Tap("above"));
    EXPECT_THROW(app.Tap("below"), std::runtime_error);
    app.stage.Root().Find("below")->SetOrder(1);
    EXPECT_NO_THROW(app.Tap("below"));
}

TEST_F(Scene, TemplatesNameTheLineOfAMistake) {
    const std::pair<const char*, const char*> cases[] = {
        {"a:\n    Shde", "test.ui:2: there is no component Shde"},
        {"a:\n\n    Shade txt=Hello", "test.ui:3: Kelmo.(anonymous namespace).Shade has no property txt"},
        {"a: depth=deep", "test.ui:1: \"deep\" is not a number"},
        {"a: answer_buton", "test.ui:1: there is no template answer_buton"},
        {"a:\n  Shade", "test.ui:2: indent by 4 spaces under a node"},
        {"a:\n    Shade color=\"red", "test.ui:2: a quote is not closed"},
        {"a: test", "test.ui:1: template test contains itself"},
    };
    for (const auto& [text, message] : cases) {
        try {
            Instantiate(text);
            ADD_FAILURE() << "accepted: " << text;
        } catch (const std::runtime_error& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST_F(Scene, EveryTemplateCanBeMade) {
    for (const std::string& name : app.templates.Names()) EXPECT_NO_THROW(app.Open(name)) << name;
}

}  // namespace
}  // namespace Kelmo
