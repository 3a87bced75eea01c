#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"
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
    app.stage.Root().Find("above")->drawOrder = 1;
    EXPECT_NO_THROW(app.Tap("above"));
}

// Hooks that destroy, hide or fail must not keep the others from their turn.
class Troublemaker : public Component {
    DESCRIBED
public:
    std::string at, victim;

private:
    void Act(std::string_view hook) {
        if (at != hook) return;
        if (victim.empty()) throw std::runtime_error(node->name + " fails");
        if (const Ref<Node> found = node->stage.Root().Find(victim)) found->DestroyNow();
    }
    void OnCreated() override { Act("created"); }
    void OnEnabled() override { Act("enabled"); }
    void OnUpdate(float) override { Act("update"); }
    void OnResized() override { Act("resized"); }
    void OnDisabled() override { Act("disabled"); }
    void OnDestroyed() override { Act("destroyed"); }
};
DESCRIBE(Troublemaker, property<&T::at, &T::victim>())

TEST_F(Scene, SurvivesWhatHooksDo) {
    for (const std::string hook : {"created", "enabled", "update", "resized", "disabled", "destroyed"}) {
        for (const std::string victim : {"next", "self", "screen", ""}) {
            Instantiate("screen: size=10\n    Shade\n    self: size=10\n        Troublemaker at=" + hook + " victim=" +
                        victim + "\n        Shade\n    next: size=10\n        Witness");
            app.Step(2);
            if (const Ref<Node> self = app.stage.Root().Find("self")) self->DestroyNow();
            EXPECT_EQ(app.stage.Root().Find("screen") != nullptr, victim != "screen") << hook;
            EXPECT_EQ(app.stage.Root().Find("next") != nullptr, victim == "self" || victim.empty()) << hook;
            EXPECT_EQ(app.TakeErrors().empty(), !victim.empty());
            if (const Ref<Node> screen = app.stage.Root().Find("screen")) screen->DestroyNow();
        }
    }
}

TEST_F(Scene, ComponentsCanBeSwitchedOffAndAddedAtAnyTime) {
    const Ref<Node> node = Instantiate("node: active=false");
    Witness& witness = node->Add<Witness>();
    EXPECT_EQ(TakeStory(), "node created");
    node->SetActive(true);
    witness.SetEnabled(false);
    witness.SetEnabled(true);
    EXPECT_EQ(TakeStory(), "node enabled, node disabled, node enabled");
}

TEST_F(Scene, MovingANodeKeepsItsPlaceIfWanted) {
    const Ref<Node> node = Instantiate(R"(
here: size=200,100 position=50,20 rotation=0,0,90 scale=2
    node: anchors=TopRight position=-10,-10 size=20 rotation=0,0,30
    there: position=5,5 rotation=0,0,-45
)")->Find("node");
    const Vec3 before = node->StagePosition();
    EXPECT_NEAR(before.x, 50 - 80, 1e-3) << "a turn to the left brings the upper right corner to the upper left";
    EXPECT_NEAR(before.y, 20 + 180, 1e-3);
    node->MoveTo(*app.stage.Root().Find("there"));
    EXPECT_NEAR((node->StagePosition() - before).Flat().Length(), 0, 1e-3);
    EXPECT_NEAR(node->rotation.z, 75, 1e-3);

    const Ref<Node> there = *node->Parent();
    for (const Vec3 scale : {Vec3{-1, 2, 1}, Vec3{0, 0, 0}}) {
        node->scale = scale;
        node->MoveTo(app.stage.Root());
        EXPECT_EQ(node->scale.x < 0, scale.x < 0) << "mirrored ones stay so";
        node->MoveTo(*there);
        EXPECT_NEAR((node->StagePosition() - before).Flat().Length(), 0, 1e-3);
    }
    there->scale = {0, 0, 0};
    node->SetStagePosition({5, 5, 0});
    there->scale = {1, 1, 1};
    EXPECT_TRUE(std::isfinite(node->StagePosition().x)) << "a place within what cannot be seen";

    node->SetOffsets({{-40, -30}, {20, 10}});
    EXPECT_EQ(node->size, (Vec2{60, 40}));
    EXPECT_EQ(node->Offsets(), (Rect{{-40, -30}, {20, 10}}));
}

TEST_F(Scene, LoadsOneAfterTheOther) {
    app.templates.Add("loader", "loader:\n    Witness\n    music:\n        Witness");
    app.templates.Add("home", "home:\n    Witness");
    const auto tell = [](bool isThere) { Tell(isThere ? "ready" : "missing"); };
    app.stage.scenes.Load("loader", tell);
    EXPECT_EQ(TakeStory(), "");
    app.Step();
    EXPECT_EQ(TakeStory(), "loader created, music created, loader enabled, music enabled, ready");

    app.stage.scenes.Keep(*app.stage.Root().Find("music"));
    app.stage.scenes.Load("home", tell);
    app.Step();
    EXPECT_EQ(TakeStory(), "loader started, music started, loader updated, music updated, "
                           "loader disabled, loader destroyed, home created, home enabled, ready");

    app.stage.scenes.Add("nowhere", tell);
    app.stage.scenes.Unload("home");
    app.Step();
    EXPECT_EQ(TakeStory(), "home started, music updated, home updated, missing, home disabled, home destroyed");
    EXPECT_EQ(app.TakeErrors(), "there is no template nowhere\n");
}

}  // namespace
}  // namespace Kelmo
