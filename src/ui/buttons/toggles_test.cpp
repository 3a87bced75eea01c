#include "engine/drawing/picture.h"
#include "testing/test_app.h"
#include "ui/buttons/the_switch.h"
#include "ui/buttons/toggle_button_ext.h"
#include "ui/buttons/toggle_groups.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Toggles : public testing::Test {
protected:
    // Three toggles under each other, called a, b and c.
    Ref<Node> OpenThree(const std::string& group, const std::string& component = {}, const std::string& more = {}) {
        app.templates.Add("toggle", R"(
toggle: size=200,100 height=100
    Picture
    RoundBevelEffect
    BevelAnimator
    BevelToggle normal=18 pressed=-15 toggledOn=6
)");
        const std::string toggle = ": toggle\n        " + component + "\n    ";
        const Ref<Node> screen = app.OpenText("screen: anchors=fill " + more + "\n    Column\n    " + group +
                                              "\n    a" + toggle + "b" + toggle + "c" + toggle);
        for (const std::string name : {"a", "b", "c"})
            screen->Find(name)->Get<BevelToggle>()->onValueChanged.Add(
                *screen, [this, name](bool on) { heard += name + (on ? "+ " : "- "); });
        return screen;
    }
    Ref<BevelToggle> Toggle(const std::string& name) { return app.Find(name)->Get<BevelToggle>(); }
    float Height(const std::string& name) { return app.Find(name)->Get<RoundBevelEffect>()->BevelDistance(); }
    std::string TakeHeard() { return std::exchange(heard, {}); }

    TestApp app;
    std::string heard;
};

TEST_F(Toggles, StayMarkedUntilTheNextTap) {
    OpenThree("CanvasGroup");
    app.Tap("a");
    app.Step(30);
    EXPECT_EQ(Height("a"), 6);
    EXPECT_EQ(TakeHeard(), "a+ ");
    Toggle("a")->DisableOffToggleInteraction = true;
    app.Tap("a");
    EXPECT_TRUE(Toggle("a")->IsOn());
    Toggle("a")->SetIsOn(false);
    app.Step(30);
    EXPECT_EQ(Height("a"), 18);
    EXPECT_EQ(TakeHeard(), "a- ");
    Toggle("b")->DisableOnToggleInteraction = true;
    app.Tap("b");
    EXPECT_FALSE(Toggle("b")->IsOn());
}

TEST_F(Toggles, KeepTheirValueToThemselvesWhileTheyCannotBePressed) {
    OpenThree("CanvasGroup");
    Toggle("a")->SetInteractable(false);
    app.Step(20);
    Toggle("a")->SetIsOn(true);
    app.Step(20);
    EXPECT_TRUE(Toggle("a")->IsOn());
    EXPECT_EQ(Height("a"), 0);
    app.Tap("a");
    EXPECT_TRUE(Toggle("a")->IsOn()) << "a tap changes nothing either";
    EXPECT_EQ(TakeHeard(), "");
}

TEST_F(Toggles, OneOfAGroupIsOn) {
    const Ref<Node> screen = OpenThree("KelmoToggleGroup", "KelmoToggle toggleGroup=screen");
    const Ref<KelmoToggleGroup> group = screen->Get<KelmoToggleGroup>();
    std::string changes;
    group->onOnChange.Add(*screen, [&](const Ref<KelmoToggle>& toggle) { changes += toggle->node->name; });
    EXPECT_EQ(group->SelectedIndex(), -1);
    app.Tap("b");
    TakeHeard();
    app.Tap("c");
    EXPECT_EQ(TakeHeard(), "a- b- c+ ");
    EXPECT_EQ(group->SelectedIndex(), 2);
    EXPECT_EQ(changes, "bc");
    app.Tap("c");
    EXPECT_EQ(TakeHeard(), "") << "a tap does not leave none";

    group->SetSelectedIndex(5);
    EXPECT_EQ(group->SelectedIndex(), 2);
    group->SetSelectedIndex(0);
    EXPECT_TRUE(Toggle("a")->IsOn());
    EXPECT_FALSE(Toggle("c")->IsOn());

    app.Find("a")->Get<KelmoToggle>()->SetToggleGroup(group);
    group->SetSelectedIndex(0);
    EXPECT_TRUE(Toggle("a")->IsOn()) << "who joins again keeps its place";

    changes.clear();
    app.Find("b")->SetActive(false);
    screen->Find("b")->SetActive(true);
    app.Tap("b");
    EXPECT_EQ(changes, "b") << "it is in the group once";
}

TEST_F(Toggles, OfAGroupByPlaceBeginWithTheFirstOne) {
    const auto open = [&](const std::string& settings) {
        return OpenThree("BevelToggleGroup " + settings)->Get<BevelToggleGroup>();
    };
    Ref<BevelToggleGroup> group = open("selectedIndex=-1 allowUnpressState=true");
    EXPECT_FALSE(Toggle("a")->IsOn());
    group->node->DestroyNow();
    group = open("selectedIndex=-1");
    EXPECT_EQ(group->SelectedIndex(), 0);
    EXPECT_TRUE(Toggle("a")->IsOn());

    std::string changes;
    group->onIndexChange.Add(*group, [&](int index) { changes += std::to_string(index); });
    group->SetSelectedIndex(2);
    EXPECT_EQ(TakeHeard(), "a- c+ ") << "who comes later may listen to a toggle itself";
    app.Tap("b");
    EXPECT_FALSE(Toggle("c")->IsOn());
    app.Tap("b");
    EXPECT_EQ(changes, "21") << "a tap never leaves none";

    group->node->DestroyNow();
    const Ref<Node> later = OpenThree("BevelToggleGroup", {}, "active=false");
    later->SetActive(true);
    app.Step();
    TakeHeard();
    later->Get<BevelToggleGroup>()->SetSelectedIndex(1);
    EXPECT_TRUE(Toggle("b")->IsOn());
    EXPECT_EQ(TakeHeard(), "") << "from its start on, the group is the one to ask";
}

TEST_F(Toggles, SwitchesSlide) {
    app.OpenText("screen: anchors=fill\n    wifi: switch");
    const Ref<TheSwitch> wifi = app.Find("wifi")->Get<TheSwitch>();
    const Ref<Node> knob = app.Find("knob");
    wifi->onValueChanged.Add(*knob, [this](bool on) { heard += on ? "on " : "off "; });
    app.Tap("wifi");
    EXPECT_EQ(TakeHeard(), "on ");
    app.Step(7);
    EXPECT_EQ(knob->Bounds().max.x, app.Find("wifi")->Bounds().max.x - 6);
    wifi->SetIsOn(true);
    EXPECT_EQ(TakeHeard(), "on ") << "also when nothing changes";
    wifi->SetValueWithoutNotify(false);
    app.Step();
    EXPECT_EQ(knob->Bounds().min.x, app.Find("wifi")->Bounds().min.x + 6);
    for (const bool on : {true, false}) wifi->SetIsOn(on);
    app.Step(10);
    EXPECT_EQ(knob->Bounds().min.x, app.Find("wifi")->Bounds().min.x + 6) << "somebody has taken it back at once";
    EXPECT_EQ(TakeHeard(), "on off ");
    wifi->SetInteractable(false);
    app.Step(15);
    EXPECT_EQ(knob->Get<RoundBevelEffect>()->BevelDistance(), 0);
    app.Tap("wifi");
    EXPECT_EQ(TakeHeard(), "");
}

TEST_F(Toggles, FlatOnesShowAMark) {
    const Ref<Node> box = app.OpenText(R"(
box: size=100
    Picture
    ToggleButtonExt graphic=mark skin=azure
    mark:
        Picture sprite=icons/check
)");
    const Ref<ToggleButtonExt> toggle = box->Get<ToggleButtonExt>();
    const Ref<Picture> mark = app.Find("mark")->Get<Picture>();
    EXPECT_FALSE(mark->IsRunning());
    app.Tap("box");
    EXPECT_TRUE(toggle->IsOn());
    EXPECT_TRUE(mark->IsRunning());
    toggle->SetIsOn(true);
    EXPECT_EQ(mark->color, app.graph.Get<SkinSetData>()->Find("azure")->Secondary());
}

}  // namespace
}  // namespace Kelmo
