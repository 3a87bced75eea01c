#include "engine/animation/animator.h"
#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string happened;

class Ringer : public Graphic {
    DESCRIBED
public:
    void Ring() { happened += "ring "; }
    void Say(const std::string& text) { happened += text + " "; }
};
DESCRIBE(Ringer, extends<Graphic>(), action<&T::Ring, &T::Say>())

class TellMoves : public StateBehaviour {
    DESCRIBED
public:
    void OnEnter(Animator& animator) override { happened += animator.State() + "+" + sign + " "; }
    void OnExit(Animator& animator) override { happened += animator.State() + "- "; }
    std::string sign;
};
DESCRIBE(TellMoves, extends<StateBehaviour>(), property<&T::sign>())

class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        happened.clear();
        app.templates.Add("toast", R"(
toast:
    Ringer
    Animator animation=toast
    bell:
        Ringer
)");
    }

    void Play(std::string animation) {
        app.stage.Shared<Animations>().Add("toast", std::move(animation));
        node = app.templates.Instantiate("toast", app.stage.Root());
        animator = node->Get<Animator>();
        animator->over.Add(*animator, [](const std::string& state) { happened += state + "! "; });
        bell = node->Find("bell");
    }
    void Pass(float seconds) { app.Step(std::lround(seconds * 60)); }
    std::string Happened() { return std::exchange(happened, {}); }

    TestApp app;
    Ref<Node> node, bell;
    Ref<Animator> animator;
};

constexpr const char* toast = R"(
resting: loops=true
    bell rotation=0,0,10 for=0.5 ease=linear
    TellMoves sign=~
    go shown when=Appear

shown: speed=2
    bell scale=0.5,0.5,1                    # at once
    bell scale=1,1,1 for=1 ease=linear
    bell.Ringer color=000000 at=0.5 for=0.5
    call Say "sfx://toast/in" at=0.5
    call Ring at=1
    go resting

level:
    this position=40,0
    bell active=false
    go resting when=!Busy

any:
    go level when=Busy,Level=3
)";

TEST_F(AnimatorTest, MovesFromStateToState) {
    Play(toast);
    Pass(0.75);
    EXPECT_NEAR(bell->rotation.z, 5, 0.2) << "in its second round";
    animator->SetTrigger("Appear");
    Pass(0.25);
    EXPECT_EQ(animator->State(), "shown");
    EXPECT_NEAR(animator->Progress(), 0.5, 0.05) << "at double speed";
    EXPECT_NEAR(bell->scale.x, 0.75, 0.02);
    Pass(0.3);
    EXPECT_EQ(bell->Get<Ringer>()->color, (Color{0, 0, 0, 1}));
    EXPECT_EQ(Happened(), "resting+~ resting- sfx://toast/in ring shown! resting+~ ");

    animator->SetInt("Level", 3);
    Pass(0.1);
    EXPECT_EQ(animator->State(), "resting") << "not all conditions hold";
    animator->SetBool("Busy", true);
    Pass(0.1);
    EXPECT_EQ(animator->State(), "level");
    EXPECT_FALSE(bell->Get<Ringer>()->IsRunning());
    animator->SetBool("Busy", false);
    Pass(0.1);
    EXPECT_EQ(animator->State(), "resting");
    EXPECT_EQ(Happened(), "resting- level! resting+~ ");

    animator->Reset();
    EXPECT_EQ(node->position, Vec2());
    EXPECT_TRUE(bell->Get<Ringer>()->IsRunning());
    EXPECT_EQ(bell->rotation, Vec3());
    EXPECT_EQ(bell->Get<Ringer>()->color, Color());
}

class Opener : public Component {
    DESCRIBED
    void OnCreated() override { node->GetBelow<Animator>()->Play("open"); }
};
DESCRIBE(Opener)

TEST_F(AnimatorTest, CanBeToldWhatToPlayBeforeItsTurnToBeCreated) {
    app.stage.Shared<Animations>().Add("door", "shut:\nopen:\n    this rotation=0,0,90");
    const Ref<Node> wall = app.OpenText("wall:\n    Opener\n    door:\n        Animator animation=door");
    EXPECT_EQ(wall->Find("door")->rotation.z, 90);
}

TEST_F(AnimatorTest, PlaysByName) {
    Play(toast);
    bool over = false;
    animator->Play("shown", [&] { over = true; });
    animator->Update(0);
    EXPECT_NEAR(bell->scale.x, 0.5, 1e-3) << "visible at once";
    Pass(0.2);
    EXPECT_FALSE(over);
    animator->Play("level");
    EXPECT_TRUE(over) << "it has given way";
    node->SetActive(false);
    node->SetActive(true);
    EXPECT_EQ(animator->State(), "resting") << "it begins anew";
}

TEST_F(AnimatorTest, NothingHangsOnMissingArt) {
    for (const char* animation : {"", "shown:", "resting:\n    cat scale=2,2,2 for=9\n    bell scale=big for=9"}) {
        Play(animation);
        Pass(0.1);
        Happened();
        animator->Play("dance", [] { happened += "called "; });
        animator->SetTrigger("Disappear");
        EXPECT_EQ(Happened(), "");
        Pass(0.1);
        EXPECT_EQ(Happened(), "called dance! Disappear! ");
        node->DestroyNow();
    }
    app.TakeErrors();
}

TEST_F(AnimatorTest, EveryAnimationCanBeRead) {
    Animations& all = app.stage.Shared<Animations>();
    for (const std::string& name : all.Names()) EXPECT_FALSE(all.Get(name).states.empty()) << name;
}

TEST_F(AnimatorTest, NamesTheLineOfAMistake) {
    const std::pair<const char*, const char*> cases[] = {
        {"a:\n    bell size=1,1 for=long", "toast.anim:2: \"long\" is not a number"},
        {"a:\n    bell colour=FFFFFF", "toast.anim:2: Engine.Node has no property colour"},
        {"a:\n    bell.Bell color=FFFFFF", "toast.anim:2: there is no component Bell"},
        {"a:\n    bell size=1,1 ease=soft", "toast.anim:2: there is no such ease"},
        {"a:\n\n    go b", "toast.anim:3: there is no state b"},
        {"    bell size=1,1", "toast.anim:1: states begin a line, all else is indented under them by 4 spaces"},
        {"a:\n    call", "toast.anim:2: something is missing at the end"},
    };
    Animations& all = app.stage.Shared<Animations>();
    for (const auto& [animation, message] : cases) {
        all.Add("toast", animation);
        EXPECT_TRUE(all.Get("toast").states.empty());
        EXPECT_EQ(app.TakeErrors(), message + std::string("\n"));
    }
}

}  // namespace
}  // namespace Kelmo
