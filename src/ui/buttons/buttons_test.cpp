#include "core/audio/audio_signals.h"
#include "core/smart_logger.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/bitmap.h"
#include "testing/test_app.h"
#include "ui/buttons/action_button.h"
#include "ui/buttons/button_bevel.h"
#include "ui/buttons/button_ext.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/generic_button.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/buttons/the_button.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class TapListener : public Object {
    DESCRIBED
public:
    void OnPlay(const std::string& source) { heard += "play(" + source + ") "; }
    void OnExtra() { heard += "extra "; }
    void OnSound(const std::string& clip) { heard += clip + " "; }
    std::string Take() { return std::exchange(heard, {}); }

private:
    std::string heard;
};
DESCRIBE(TapListener, on<&T::OnPlay>("cmd://test/play"), on<&T::OnExtra>("cmd://test/extra"),
    on<&T::OnSound>(AudioSignals::cmd_Sfx_Play))

class Buttons : public testing::Test {
protected:
    Buttons() { app.bus->Register(*listener); }

    static Ref<ButtonModel> Model(const std::string& text = "Play") {
        const auto model = Make<ButtonModel>();
        model->text = text;
        model->command = "cmd://test/play";
        model->source = "moon";
        return model;
    }
    // The tap and the 0.3 seconds that follow it.
    std::string HeardAfterTap(const std::string& name) {
        app.Tap(name);
        app.Step(20);
        return listener->Take();
    }
    float Height(const Ref<Node>& button) const { return button->Get<RoundBevelEffect>()->BevelDistance(); }

    TestApp app;
    const Ref<TapListener> listener = Make<TapListener>();
};

TEST_F(Buttons, SinkAtOnceAndSpringBack) {
    for (const char* kind : {"BevelAnimator\n    BevelButton", "ButtonBevel"}) {
        const std::string tile = "button: size=300,132\n    Picture\n    RoundBevelEffect\n    ";
        const Ref<Node> button = app.OpenText(tile + kind);
        app.Step(10);
        EXPECT_EQ(Height(button), 18) << kind;
        app.Press("button");
        app.Step(5);
        EXPECT_LT(Height(button), -13) << "a tenth of a second later, " << kind;
        app.Step(10);
        EXPECT_EQ(Height(button), -15) << kind;
        app.Release();
        float highest = 0;
        for (int frame = 0; frame < 45; ++frame, app.Step()) highest = std::max(highest, Height(button));
        EXPECT_GT(highest, 20) << "it overshoots, " << kind;
        EXPECT_EQ(Height(button), 18) << kind;
        button->DestroyNow();
    }
}

TEST_F(Buttons, ShowEvenATapThatIsOverWithinOneFrame) {
    const Ref<Node> button = app.OpenText("button: kelmo_button");
    app.Step(10);
    app.stage.pointers.Press(0, {});
    app.stage.pointers.Release(0, {});
    app.Step(2);
    EXPECT_LT(Height(button), 10);
}

TEST_F(Buttons, MoveTheirFaceAsLongAsTheirHeightsSay) {
    const auto move = [](ButtonStates to, bool isReleasedInside, float pressed) {
        const FaceMove found = MoveOfButton(to, isReleasedInside, {18, pressed, 0});
        return std::pair(found.height, found.seconds);
    };
    using Move = std::pair<float, float>;
    EXPECT_EQ(move(ButtonStates::Normal, false, -15), Move(18, 0.1f));
    EXPECT_EQ(move(ButtonStates::Selected, true, -15), Move(18, 0.7f));
    EXPECT_EQ(move(ButtonStates::Selected, true, 0), Move(18, 0.5f));
    EXPECT_EQ(move(ButtonStates::Pressed, false, -15), Move(-15, 0.15f));
    EXPECT_EQ(move(ButtonStates::Pressed, false, 0), Move(0, 0.075f));
    EXPECT_EQ(move(ButtonStates::Disabled, false, -15), Move(0, 0.05f));
}

TEST_F(Buttons, CountATapOnceTheirPressHasBeenSeen) {
    app.OpenText("screen: anchors=fill\n    play: kelmo_button position=0,300\n    other: kelmo_button");
    app.Find("play")->Get<KelmoButtonContent>()->ApplyModel(Model());
    app.Find("other")->Get<KelmoButtonContent>()->ApplyModel(Model("Other"));
    app.Tap("play");
    app.Step(10);
    EXPECT_EQ(listener->Take(), "sfx://button/forward ");
    app.Tap("play");
    app.Tap("other");
    EXPECT_EQ(listener->Take(), "") << "nothing can be touched meanwhile";
    app.Step(10);
    EXPECT_EQ(listener->Take(), "play(moon) ");
    EXPECT_EQ(HeardAfterTap("other"), "sfx://button/forward play(moon) ");
}

TEST_F(Buttons, GiveTouchesBackWhenTheyGoAway) {
    app.OpenText("screen: anchors=fill\n    play: kelmo_button position=0,300\n    other: kelmo_button");
    app.Find("other")->Get<KelmoButtonContent>()->ApplyModel(Model());
    app.Tap("play");
    app.Find("play")->Destroy();
    app.Step();
    listener->Take();
    EXPECT_EQ(HeardAfterTap("other"), "sfx://button/forward play(moon) ");
}

TEST_F(Buttons, IgnoreTapsThatAreNotMeantForThem) {
    const Ref<Node> button = app.OpenText("button: kelmo_button\n    CanvasGroup");
    button->Get<KelmoButtonContent>()->ApplyModel(Model());
    app.Press("button");
    app.stage.pointers.Move(0, app.finger = {500, 900});
    app.Release();
    app.Step(20);
    EXPECT_EQ(listener->Take(), "") << "the finger has left";

    app.stage.pointers.multiTouch = true;
    app.stage.pointers.Press(1, {});
    app.stage.pointers.Release(1, {});
    app.Step(20);
    EXPECT_EQ(listener->Take(), "") << "a second finger";

    button->Get<BevelButton>()->SetInteractable(false);
    EXPECT_EQ(HeardAfterTap("button"), "");
    EXPECT_EQ(Height(button), 0);
    button->Get<BevelButton>()->SetInteractable(true);
    button->Get<CanvasGroup>()->interactable = false;
    app.Step(10);
    EXPECT_EQ(Height(button), 0) << "a group around it says no for all";
    EXPECT_EQ(HeardAfterTap("button"), "");
}

TEST_F(Buttons, TakeTheColourOfThePanelBehindThem) {
    const std::string tile = "\n        Picture\n        RoundBevelEffect\n        ButtonBevel skin=azure";
    const auto hole = [&](const std::string& panel) {
        return app.OpenText("panel: size=400\n    " + panel + "\n    button: size=100" + tile)
            ->Find("button")->Get<RoundBevelEffect>()->CarveColor();
    };
    EXPECT_EQ(hole("Picture color=FF0000"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(hole("Picture color=00FF00 sprite=icons/coin"), (Color{0, 1, 0, 1})) << "better than none";
    EXPECT_EQ(hole("CanvasGroup"), (Color{0, 0, 0, 0.1f}));
}

TEST_F(Buttons, FlatOnesChangeColour) {
    const Ref<Node> button = app.OpenText("button: size=100\n    Picture\n    ButtonExt skin=azure");
    const SkinModel& azure = *app.graph.Get<SkinSetData>()->Find("azure");
    app.Step(10);
    EXPECT_EQ(button->Get<Picture>()->color, azure.Primary());
    app.Press("button");
    app.Step(10);
    EXPECT_EQ(button->Get<Picture>()->color, azure.Secondary());
}

TEST_F(Buttons, ShrinkUnderTheFingerAndSpringBack) {
    const Ref<Node> label = app.OpenText("label: size=200 scale=2\n    Picture\n    LabelButtonAnimator scaleDown=0.5");
    const auto sizeAfter = [&](int frames) {
        app.Step(frames);
        return label->scale.x;
    };
    app.Press("label");
    EXPECT_EQ(sizeAfter(7), 1);
    app.stage.pointers.Move(0, {500, 900});
    EXPECT_EQ(sizeAfter(32), 2) << "the finger has slid off";
    app.stage.pointers.Move(0, {});
    EXPECT_EQ(sizeAfter(8), 1);
    app.Release();
    EXPECT_GT(sizeAfter(5), 2) << "it overshoots";
    EXPECT_EQ(sizeAfter(30), 2);
}

TEST_F(Buttons, TellAnimationsWhatTheFingerDoes) {
    app.stage.Shared<Animations>().Add("press", R"(
rest:
    go down when=PointerDown
down:
    go up when=PointerCancel
up:
    go done when=PointerUp
done:
)");
    const Ref<Node> node = app.OpenText(R"(
button: size=200
    Picture
    Animator animation=press
    GenericButton _animators=button
)");
    const Ref<GenericButton> button = node->Get<GenericButton>();
    std::string heard;
    button->TouchDown.Add(*button, [&] { heard += "down "; });
    button->TouchUp.Add(*button, [&] { heard += "up "; });
    button->TouchClick.Add(*button, [&] { heard += "click "; });
    app.Tap("button");
    app.Step(5);
    EXPECT_EQ(std::exchange(heard, {}), "down up click ");
    EXPECT_EQ(node->Get<Animator>()->State(), "done");
    button->IsControlledClickMode = true;
    app.Tap("button");
    EXPECT_EQ(heard, "") << "its owner decides";
    button->OnPointerClickCustom(false);
    EXPECT_EQ(heard, "");
}

// ---- models ----

TEST_F(Buttons, SendTheCommandOfTheirModelAndThenTheSound) {
    app.OpenText(R"(
screen: anchors=fill
    Column
    the: the_button
    action: action_button
    plain: bevel_tile
        ImageButton audioClipName=sfx://own
    fixed: bevel_tile
        CommandButton command=cmd://test/play extra_command=cmd://test/extra
    silent: bevel_tile
        ButtonWithOptionalIcon icon=coin
        text: button_label
        coin: button_icon
)");
    EXPECT_EQ(HeardAfterTap("the"), "") << "it has no model yet";
    EXPECT_EQ(HeardAfterTap("plain"), "sfx://own ");
    const Ref<ButtonModel> model = Model();
    app.Find("the")->Get<TheButton>()->ApplyModel(model);
    app.Find("action")->Get<ActionButton>()->ApplyModel(model);
    app.Find("plain")->Get<ImageButton>()->ApplyModel(model);
    EXPECT_EQ(HeardAfterTap("the"), "play(moon) sfx://button/forward ");
    EXPECT_EQ(HeardAfterTap("action"), "play(moon) sfx://button/forward ");
    EXPECT_EQ(HeardAfterTap("plain"), "play(moon) sfx://own ");
    EXPECT_EQ(HeardAfterTap("fixed"), "sfx://button/forward play() extra ");
    model->audioFX_clipName = "sfx://live-battle/room/join";
    EXPECT_EQ(HeardAfterTap("the"), "play(moon) sfx://live-battle/room/join ");
    model->command = "";
    EXPECT_EQ(HeardAfterTap("action"), "sfx://live-battle/room/join ");

    const auto optional = Make<ButtonWithOptionalIconModel>();
    optional->command = "cmd://test/extra";
    app.Find("silent")->Get<ButtonWithOptionalIcon>()->ApplyModel(optional);
    EXPECT_FALSE(app.Find("silent")->Find("coin")->IsActive());
    EXPECT_EQ(HeardAfterTap("silent"), "extra ");
}

TEST_F(Buttons, KeepTheirOwnSkinWhenTheyComeBack) {
    const Ref<Node> button = app.OpenText("button: kelmo_button");
    const Ref<ButtonModel> model = Model();
    model->skin_code = SkinModel::SKIN_CTA_ORANGE;
    button->Get<KelmoButtonContent>()->ApplyModel(model);
    app.Step(30);
    const std::string picture = EncodePng(app.Picture());
    button->SetActive(false);
    app.Step();
    button->SetActive(true);
    app.Step(30);
    EXPECT_TRUE(EncodePng(app.Picture()) == picture);
}

TEST_F(Buttons, ShowTextAndIconOfTheirModel) {
    const Ref<Node> button = app.OpenText("button: kelmo_button");
    const Ref<KelmoButtonContent> content = button->Get<KelmoButtonContent>();
    const auto shown = [&] {
        std::string order;
        for (const Ref<Node>& child : button->Find("content")->Children())
            if (child->IsSwitchedOn()) order += child->name + " ";
        return order;
    };
    const Ref<ButtonModel> model = Model();
    content->ApplyModel(model);
    EXPECT_EQ(shown(), "button_label ");
    model->icon_name = "xclose";
    content->ApplyModel(model);
    EXPECT_EQ(shown(), "button_label button_icon ");
    const Ref<Picture> icon = button->Find("button_icon")->Get<Picture>();
    EXPECT_EQ(icon->sprite->name, "icons/close");
    model->iconPosition = EIconPosition::Left;
    model->image = app.stage.Shared<Sprites>().Find("icons/star");
    content->ApplyModel(model);
    EXPECT_EQ(shown(), "button_icon button_label ");
    EXPECT_EQ(icon->sprite->name, "icons/star") << "a picture counts more than a key";
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, nullptr, 0);
    EXPECT_EQ(icon->sprite->name, "icons/star");
    content->SetIsIconRight(true);
    content->ApplyModel(model);
    EXPECT_EQ(shown(), "button_label button_icon ");

    content->ApplyModel(nullptr);
    const std::string log = SmartLogger::GetLogger<KelmoButtonContent>().GetLastMessages();
    EXPECT_NE(log.find("Model is null on this button \"button\""), log.npos);
}

TEST_F(Buttons, ShrinkATextThatIsTooLong) {
    const Ref<Node> button = app.OpenText("button: the_button size=300,132");
    const auto widthOf = [&](const char* text) {
        button->Get<TheButton>()->ApplyModel(Model(text));
        app.Step();
        return button->Find("button_label")->Get<Text>()->Layout().lines.front().width;
    };
    EXPECT_LT(widthOf("Play"), 150);
    EXPECT_LT(widthOf("Überspringen"), 300);
}

TEST_F(Buttons, ContentIsMadeWhenItIsNeeded) {
    const Ref<Node> node = app.OpenText(R"(
content:
    KelmoContent textComponent=button_label:content iconComponent=button_icon:content
)");
    const Ref<KelmoContent> content = node->Get<KelmoContent>();
    content->ApplyModel("20");
    EXPECT_EQ(node->Children().size(), 1u);
    content->ApplyModel("", app.stage.Shared<Sprites>().Find("icons/coin"));
    EXPECT_FALSE(node->Find("button_label")->IsActive());
    EXPECT_EQ(node->Find("button_icon")->Get<Picture>()->sprite->name, "icons/coin");
}

TEST_F(Buttons, WearTheSkinOfTheModelOrOfTheAge) {
    const Ref<Node> button = app.OpenText(R"(
button: kelmo_button
    KelmoButtonContent segments=junior:azure,senior:white:Dark
)");
    const Ref<KelmoButtonContent> content = button->Get<KelmoButtonContent>();
    const auto skin = [&] { return button->Get<BevelSkinner>()->Skin()->name; };
    const Ref<ButtonModel> model = Model();
    content->ApplyModel(model);
    EXPECT_EQ(skin(), "azure");
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, nullptr, 0);
    EXPECT_EQ(skin(), "white");
    model->skin_code = "cta_orange";
    content->ApplyModel(model);
    EXPECT_EQ(skin(), "cta_orange");
    EXPECT_EQ(content->Text()->color, button->Get<BevelSkinner>()->Skin()->button_text);
}

TEST_F(Buttons, SayByTheirColoursThatTheyCannotBePressed) {
    const Ref<Node> button = app.OpenText("button: the_button");
    const Ref<ButtonModel> model = Model();
    model->skin_code = "cta_orange";
    model->image = app.stage.Shared<Sprites>().Find("icons/play");
    button->Get<TheButton>()->ApplyModel(model);
    const SkinModel& skin = *button->Get<BevelSkinner>()->Skin();
    const Ref<Text> text = button->Find("button_label")->Get<Text>();
    const Ref<Picture> icon = button->Find("button_icon")->Get<Picture>();
    const auto colors = [&] { return std::pair(text->color, icon->color); };
    EXPECT_EQ(colors(), std::pair(skin.button_text, skin.button_text));
    button->Get<TheButton>()->Button()->SetInteractable(false);
    EXPECT_EQ(colors(), std::pair(skin.button_disabled_text, skin.button_disabled_text));
    model->image = app.stage.Shared<Sprites>().Find("icons/coin");
    button->Get<TheButton>()->ApplyModel(model);
    EXPECT_EQ(text->color, skin.button_disabled_text);
    EXPECT_EQ(icon->color, Color()) << "a coin keeps its own colours";
    EXPECT_EQ(button->Get<Picture>()->color, skin.button_disabled);
}

}  // namespace
}  // namespace Kelmo
