#include "core/builders/screen_builder.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class TestScreen : public Component, public IVisibility {
    DESCRIBED
public:
    void OnVisibleChange(bool visible) override { story += visible ? "shown " : "hidden "; }
    static inline std::string story;
};
DESCRIBE(TestScreen)

class ScreenSizes : public Object, public IScreenTemplateChooser {
    DESCRIBED
public:
    ScreenSize WhichOne() const override { return size; }
    ScreenSize size = ScreenSize::Size_9x16;
};
DESCRIBE(ScreenSizes)

class Ear : public Object {
    DESCRIBED
public:
    void OnIn() { story += "in "; }
    void OnOut() { story += "out "; }
    void OnDone() { story += "done "; }
    std::string story;
};
DESCRIBE(Ear,
    on<&T::OnIn>("cmd://screen/transition/in"),
    on<&T::OnOut>("cmd://screen/transition/out"),
    on<&T::OnDone>("cmd://done"))

class ScreenBuilding : public testing::Test {
protected:
    ScreenBuilding() {
        TestScreen::story.clear();
        app.graph.Provide<IScreenTemplateChooser>(device);
        app.bus->Register(*ear);
        app.stage.assets.Add("slide",
                             R"({"class": "SlideTransition", "direction": "Right", "time": 0.5, "easing": "linear"})");
        app.templates.Add("phone", "phone: anchors=fill\n    TestScreen");
        app.templates.Add("tablet", "tablet: anchors=fill\n    TestScreen");
    }

    ScreenBuilder& Open(const std::string& properties = "") {
        return *app.OpenText("place:\n    ScreenBuilder phoneTemplate=phone tabletTemplate=tablet " + properties)
                    ->Get<ScreenBuilder>();
    }

    TestApp app;
    Ref<ScreenSizes> device = Make<ScreenSizes>();
    Ref<Ear> ear = Make<Ear>();
};

TEST_F(ScreenBuilding, MakesAScreenOnceAndKeepsIt) {
    ScreenBuilder& builder = Open();
    EXPECT_FALSE(builder.IsActive());
    const Ref<TestScreen> screen = builder.Build().Resolve<TestScreen>();
    EXPECT_EQ(screen->node->name, "phone");
    app.Step();
    EXPECT_EQ(screen->node->Bounds(), app.stage.Root().Bounds());

    device->size = ScreenSize::Size_3x4;
    EXPECT_FALSE(builder.DeactivateScreen().IsActive());
    EXPECT_EQ(builder.Build().Resolve<TestScreen>(), screen);
    app.bus->Publish("cmd://segmentation/switch");
    EXPECT_EQ(builder.Resolve<TestScreen>(), screen) << "one in use stays";

    builder.DeactivateScreen();
    app.bus->Publish("cmd://segmentation/switch");
    EXPECT_EQ(builder.Build().Resolve<TestScreen>()->node->name, "tablet");
    EXPECT_EQ(TestScreen::story, "shown hidden shown hidden hidden shown ");
}

TEST_F(ScreenBuilding, SaysWhenAScreenHasComeOrGone) {
    ScreenBuilder& builder = Open("transition=slide");
    const float& x = builder.node->position.x;
    builder.Build().TransitionIn();
    EXPECT_EQ(x, 1080) << "out of sight at once";
    app.Step(15);
    EXPECT_NEAR(x, 540, 40);
    builder.TransitionOut("cmd://done");
    EXPECT_EQ(ear->story, "in ") << "the movement before has been brought to its end";
    EXPECT_EQ(x, 0);
    app.Step(40);
    EXPECT_EQ(x, 1080);
    EXPECT_EQ(ear->story, "in done ");

    builder.TransitionIn("cmd://done", true);
    EXPECT_EQ(ear->story, "in done ") << "never inside the call";
    app.Step();
    EXPECT_EQ(x, 0);
    EXPECT_EQ(ear->story, "in done done ");
    builder.TransitionInModal();
    builder.DeactivateScreen();
    builder.TransitionOut();
    builder.DeactivateScreen();
    EXPECT_EQ(ear->story, "in done done out ");
}

TEST_F(ScreenBuilding, ScalesScreensToo) {
    app.stage.assets.Add("grow", R"({"class": "ScaleTransition", "startScale": 0.5, "time": 0.1})");
    ScreenBuilder& builder = Open("transition=grow");
    builder.TransitionIn();
    app.Step();
    EXPECT_LT(builder.node->scale.x, 1);
    app.Step(10);
    EXPECT_EQ(builder.node->scale, (Vec3{1, 1, 1}));
    builder.TransitionOut()->Complete();
    EXPECT_EQ(builder.node->scale, (Vec3{0.5f, 0.5f, 0.5f}));
}

}  // namespace
}  // namespace Kelmo
