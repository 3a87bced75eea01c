#include "core/audio/audio_signals.h"
#include "core/smart_logger.h"
#include "testing/test_app.h"
#include "ui/widgets/drop_down_data.h"
#include "ui/widgets/explanation_box.h"
#include "ui/widgets/font_size_calculator.h"
#include "ui/widgets/header.h"
#include "ui/widgets/icon_label.h"
#include "ui/widgets/kelmo_progress_bar.h"
#include "ui/widgets/navigation_header.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/skinned_pictures.h"
#include "ui/widgets/spinner_animation.h"
#include "ui/widgets/spinnerless_animation.h"
#include "ui/widgets/tab_items.h"
#include "ui/widgets/ui_helper.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class CommandListener : public Object {
    DESCRIBED
public:
    void OnSound(const std::string& clip) { heard += clip + "; "; }
    void OnBack() { heard += "back; "; }
    std::string heard;
};
DESCRIBE(CommandListener, on<&T::OnSound>(AudioSignals::cmd_Sfx_Play), on<&T::OnBack>("cmd://screenstack/back"))

class Widgets : public testing::Test {
protected:
    Ref<SkinModel> Skin(const std::string& name) { return app.graph.Get<SkinSetData>()->Find(name); }

    TestApp app;
};

// ---- progress bars ----

TEST_F(Widgets, BarsStretchWithinTheirTrack) {
    const Ref<Node> node = app.OpenText("progress: progress_bar size=400,40");
    const Ref<ProgressBar> bar = node->Get<ProgressBar>();
    const Ref<Node> fill = node->Find("bar");
    const auto width = [&](float progress) {
        bar->UpdateProgress(progress);
        app.Step();
        return fill->IsActive() ? fill->Bounds().Size().x : 0;
    };
    EXPECT_EQ(width(0.25f), 100);
    EXPECT_EQ(width(0.0005f), 0);
    EXPECT_GT(width(0.002f), 0);

    node->Get<Picture>()->sprite = app.stage.Shared<Sprites>().Find("icons/star");
    const auto sprite = [&](float progress) {
        bar->UpdateProgress(progress);
        return fill->Get<Picture>()->sprite;
    };
    EXPECT_EQ(sprite(0.9995f), node->Get<Picture>()->sprite) << "a full bar has the shape of the track";
    EXPECT_EQ(sprite(0.99f), nullptr);

    bar->ApplyModel({.progress = 0.5f, .skin_code = "sums"});
    EXPECT_EQ(node->Get<Picture>()->color, Skin("sums")->track);
    EXPECT_EQ(fill->Get<Picture>()->color, Skin("sums")->bar);
    bar->ApplyModel(ProgressBarModel::Null);
    EXPECT_FALSE(node->IsActive());
    bar->ApplyModel_AlwaysVisible({.progress = 0.5f});
    EXPECT_FALSE(node->IsActive()) << "whether it is there is not its business";
}

TEST_F(Widgets, BarsFillInTwoColours) {
    const Ref<Node> node = app.OpenText("level: the_progress_bar");
    const Ref<TheProgressBar> bar = node->Get<TheProgressBar>();
    const Picture& fill = *bar->Bar();
    bar->ApplyModel({.progress = 0.3f, .skin_code = "azure"}, ESkinColor::Light, ESkinColor::Dark);
    EXPECT_EQ(fill.filled, 0.3f);
    EXPECT_EQ(node->Get<Picture>()->color, Skin("azure")->Light());
    EXPECT_EQ(fill.color, Skin("azure")->Dark());
    bar->ApplyModel({.progress = 0.5f}, {1, 1, 1, 1}, {0, 1, 0, 1});
    EXPECT_EQ(fill.color, (Color{0, 1, 0, 1}));
    bar->ApplyModel({.progress = 0.6f}, ESkinColor::Light, ESkinColor::Dark);
    EXPECT_EQ(fill.color, (Color{0, 1, 0, 1})) << "without a skin the colours stay";

    bar->Animate().Tagged(bar.Get()).Append(bar->AnimateBar(1, 1));
    app.Step(30);
    node->SetActive(false);
    const float stopped = fill.filled;
    app.Step(60);
    EXPECT_EQ(fill.filled, stopped);
}

// ---- headers ----

TEST_F(Widgets, HeadersHaveAButtonAtEachSideOrNone) {
    const Ref<CommandListener> listener = Make<CommandListener>();
    app.bus->Register(*listener);
    app.OpenText("screen: anchors=fill\n    header: header");
    const Ref<Header> header = app.Find("header")->Get<Header>();
    const Color before = app.Find("Title")->Get<Text>()->color;
    header->ApplyModel({"Kaarten", HeaderModel::CLOSE});
    EXPECT_EQ(app.Find("Title")->Get<Text>()->text, "Kaarten");
    EXPECT_EQ(app.Find("Title")->Get<Text>()->color, before);
    header->OnRightButtonClick();
    EXPECT_EQ(listener->heard, "");
    header->OnLeftButtonClick();
    EXPECT_EQ(listener->heard, "sfx://button/backward; back; ");
    header->ApplyModel({"Kaarten", HeaderModel::NO_BUTTON, HeaderModel::CLOSE, Skin("white")});
    EXPECT_EQ(app.Find("Title")->Get<Text>()->color, Skin("white")->button_text);
    EXPECT_TRUE(app.Find("right")->IsActive());
    EXPECT_FALSE(app.stage.Root().Find("left")->IsActive()) << "it would do nothing";
}

TEST_F(Widgets, TablesGiveTheirFirstRowForAMissingName) {
    const Ref<HeaderButtonSet> set = app.assets.Get<HeaderButtonSet>("header_button_set");
    EXPECT_EQ(set->Get("back")->name, "back");
    EXPECT_EQ(set->Get("nonsense")->name, "close");
    const std::string log = SmartLogger::GetLogger("Kelmo.App.DataSet").GetLastMessages();
    EXPECT_NE(log.find("Key 'nonsense' not found in the DataSet"), log.npos);
    EXPECT_EQ(Make<HeaderButtonSet>()->Get("close"), nullptr);

    const Ref<TabItemModelSet> tabs = app.assets.Get<TabItemModelSet>("tab_items");
    EXPECT_EQ(tabs->NameToModel(TabItemModelSet::SHOP)->image, ImagesEnum::Shop);
    EXPECT_EQ(tabs->NameToModel("nonsense"), nullptr);
}

TEST_F(Widgets, TitlesMayHaveAnIcon) {
    const Ref<Node> node = app.OpenText(R"(
bar:
    NavigationHeader title=title icon=icon shimmer=shimmer backGround=ground
    title:
        Text
    icon:
        Picture
        ImageReference
    shimmer:
    ground:
)");
    const Ref<NavigationHeader> header = node->Get<NavigationHeader>();
    header->ApplyModel("Top 10", ImagesEnum::Trophy, {1, 0, 0, 1}, false);
    EXPECT_EQ(node->Find("icon")->Get<Picture>()->sprite->name, "icons/trophy");
    EXPECT_EQ(node->Find("icon")->Get<Picture>()->color, (Color{1, 0, 0, 1}));
    EXPECT_FALSE(node->Find("shimmer")->IsActive());
    header->ApplyModel("Top 10", {1, 0, 0, 1}, true);
    EXPECT_FALSE(node->Find("icon")->IsActive());
    EXPECT_TRUE(node->Find("ground")->IsActive());
}

TEST_F(Widgets, LabelsSayWhatIsNew) {
    const Ref<Node> node = app.OpenText("new: new_label");
    const Ref<Text> text = node->GetBelow<Text>();
    node->Get<NewLabel>()->ApplyModel("sums", true);
    EXPECT_EQ(text->text, "New Quiz");
    EXPECT_EQ(text->color, Skin("sums")->VeryDark());
    node->Get<NewLabel>()->ApplyModel("", false);
    EXPECT_EQ(text->text, "New Quizzes");
    EXPECT_EQ(text->color, Skin("azure")->VeryDark());
}

// ---- small ones ----

TEST_F(Widgets, PanelsTakeAColourOfTheirSkin) {
    const Ref<Node> node = app.OpenText("panel:\n    Picture\n    PanelImage skinCode=white useTone=true tone=Dark");
    const Ref<PanelImage> panel = node->Get<PanelImage>();
    EXPECT_EQ(panel->Image()->color, Skin("white")->Dark());
    panel->ApplyModel(ESkinColor::Light, "azure");
    EXPECT_EQ(panel->Image()->color, Skin("azure")->Light());
    panel->ApplyModel("sums", true);
    EXPECT_EQ(panel->Image()->color, Skin("sums")->Light());

    const Ref<Node> icon = app.OpenText("icon:\n    Picture\n    SkinableImageController skin=azure img=icon");
    icon->Get<SkinableImageController>()->ApplySkin(nullptr, false);
    app.Step(2);
    EXPECT_EQ(icon->Get<Picture>()->color, Skin("azure")->button_disabled);
}

TEST_F(Widgets, NumbersCountUp) {
    const Ref<Node> pill = app.OpenText("coins: counter_pill");
    const Ref<Text> label = pill->Find("label")->Get<Text>();
    pill->Get<IconLabel>()->ApplyModel(app.stage.Shared<Sprites>().Find("icons/coin"), "");
    EXPECT_EQ(label->text, "0");
    KelmoUIHelper::UpdateAnimation(this, *label, 10, 15, 1);
    app.Step(29);
    EXPECT_EQ(label->text, "0");
    app.Step(20);
    EXPECT_GT(std::stoi(label->text), 10);
    app.Step(60);
    EXPECT_EQ(label->text, "15");
    KelmoUIHelper::UpdateAnimation(this, *label, 0, 100, 1);
    app.Step(40);
    app.stage.jobs.StopTweens(this);
    const std::string stopped = label->text;
    app.Step(40);
    EXPECT_EQ(label->text, stopped);
}

TEST_F(Widgets, ScreensHaveHelpers) {
    const auto gradient = KelmoUIHelper::GetSimpleGradient({1, 0, 0, 0}, {0, 0, 1, 1});
    EXPECT_EQ(gradient(-1), (Color{1, 0, 0, 1}));
    EXPECT_EQ(gradient(0.5f), (Color{0.5f, 0, 0.5f, 1}));

    Ref<IButton> button;
    EXPECT_FALSE(KelmoUIHelper::LazyLoad(button, *app.OpenText("plain:")));
    const std::string log = SmartLogger::GetLogger<KelmoUIHelper>().GetLastMessages();
    EXPECT_NE(log.find("plain does not have a Kelmo.IButton"), log.npos) << log;
    EXPECT_TRUE(KelmoUIHelper::LazyLoad(button, *app.OpenText("close: icon_button")));
}

TEST_F(Widgets, MessagesPopUp) {
    const Ref<Node> box = app.OpenText(R"(
box:
    CanvasGroup
    ExplanationBox canvasGroup=box messageText=box
    Text
)");
    box->Get<ExplanationBox>()->Show("Too short");
    EXPECT_EQ(box->scale.x, 0.75f);
    EXPECT_EQ(box->Get<Text>()->text, "Too short");
    app.Step(20);
    EXPECT_EQ(box->scale.x, 1);
    box->Get<ExplanationBox>()->Hide();
    EXPECT_EQ(box->Get<CanvasGroup>()->alpha, 0);
}

TEST_F(Widgets, RowsShimmerUntilTheListComes) {
    app.templates.Add("row", "row: height=50\n    Picture");
    const Ref<Node> list = app.OpenText(R"(
list:
    Column
    ListBuilder template=row
    SpinnerlessAnimation preloadingTemplate=row loadingItems=3 staggerOffset=0.1 baseColor=000000 highlightColor=FFFFFF
)");
    const auto brightness = [&](std::size_t row) { return list->Children()[row]->Get<Picture>()->color.r; };
    app.Step();
    ASSERT_EQ(list->Children().size(), 3u);
    EXPECT_NEAR(brightness(0), 0.866f, 0.001f);
    EXPECT_NEAR(brightness(2), 0.866f, 0.001f);
    EXPECT_NEAR(brightness(1), 0, 0.001f);
    list->Get<ListBuilder>()->Resolve<Picture>(0);
    EXPECT_FALSE(list->Children()[0]->IsActive());
    EXPECT_TRUE(list->Children()[3]->IsActive());
}

TEST_F(Widgets, SpinnersPulse) {
    const Ref<Node> spinner = app.OpenText("spinner:\n    SpinnerAnimation\n    a:\n    b:\n    c:");
    app.Step(20);
    EXPECT_LT(spinner->Find("a")->scale.x, spinner->Find("b")->scale.x);
    EXPECT_EQ(spinner->Find("b")->scale, spinner->Find("c")->scale);
    app.Step(60);
    EXPECT_EQ(spinner->scale.x, 1);
    spinner->SetActive(false);
    spinner->SetActive(true);
    EXPECT_EQ(spinner->scale.x, 0);
}

TEST_F(Widgets, DropDownsShowWhatIsChosen) {
    app.templates.Add("drop_down_option", R"(
option: bevel_tile
    BevelButton WaitForAnimation=false
    icon: size=40
        Picture
    text: button_label
)");
    app.OpenText(R"(
screen: anchors=fill
    level: size=300,132 position=0,600
        Picture
        ExpandableDropDown captionText=label list=options
        label: button_label
    options: size=300,600 active=false
        Column
        ListBuilder template=drop_down_option
)");
    const Ref<ExpandableDropDown> level = app.Find("level")->Get<ExpandableDropDown>();
    const Ref<Text> caption = app.Find("label")->Get<Text>();
    std::string heard;
    level->onValueChanged.Add(*level, [&](int value) { heard += std::to_string(value); });
    level->RefreshShownValue();
    EXPECT_EQ(caption->text, "");
    level->AddOptions({{"Groep 3", app.stage.Shared<Sprites>().Get("icons/star")}, {"Groep 4"}});
    EXPECT_EQ(caption->text, "Groep 3");
    app.Tap("level");
    app.Step();
    const ListBuilder& list = *app.Find("options")->Get<ListBuilder>();
    EXPECT_TRUE(list[0]->Find("icon")->IsActive() && !list[1]->Find("icon")->IsActive());
    app.stage.pointers.Press(0, app.finger = list[1]->Bounds().Centre());
    app.Release();
    EXPECT_EQ(heard, "1");
    EXPECT_EQ(caption->text, "Groep 4");
    app.Step(12);
    EXPECT_THROW(app.Find("options"), std::runtime_error);
}

TEST_F(Widgets, DropDownsFindLabelsThatLieDeeper) {
    app.templates.Add("drop_down_option", R"(
option: bevel_tile
    BevelButton
    bullet: button_label
    words:
        front: button_label
            DropDownItemLabel
            outline: button_label
)");
    app.OpenText(R"(
level: size=300,132
    Picture
    ExpandableDropDown list=options
    ExpandableDropDownData captionTextParent=caption itemTextParent=words
    caption:
        label: button_label
    options: size=300,600 active=false
        ListBuilder template=drop_down_option
)");
    app.Find("level")->Get<ExpandableDropDownData>()->SetOptions({{"Groep 3"}, {"Groep 4"}});
    EXPECT_EQ(app.Find("label")->Get<Text>()->text, "Groep 3");
    app.Tap("level");
    for (const char* label : {"front", "outline"}) EXPECT_EQ(app.Find(label)->Get<Text>()->text, "Groep 3") << label;
    EXPECT_EQ(app.Find("bullet")->Get<Text>()->text, "");
}

TEST_F(Widgets, LettersShrinkWithTheLongestText) {
    app.assets.Add("sizes", R"({"fontSizes": [{"textSize": 28, "textLength": 40}, {"textSize": 36, "textLength": 20},
                                              {"textSize": 44, "textLength": 0}]})");
    const FontSizeCalculator& sizes = *app.assets.Get<FontSizeCalculator>("sizes");
    EXPECT_EQ(sizes.ReturnTextSizePreset({"a", std::string(25, 'x')}), 36);
    EXPECT_EQ(sizes.ReturnTextSizePreset({std::string(41, 'x')}), 28);
    EXPECT_EQ(sizes.ReturnTextSizePreset({"", ""}), 44);
}

TEST_F(Widgets, FillsAreNeverNarrowerThanHigh) {
    const Ref<Node> bar = app.OpenText(R"(
bar: size=400,40
    Picture
    KelmoProgressBar barImage=bar trackImage=fill
    fill: anchors=fill
        Picture
)");
    const auto width = [&](float progress) {
        bar->Get<KelmoProgressBar>()->SetProgress(progress);
        app.Step();
        return bar->Find("fill")->Bounds().Size();
    };
    EXPECT_EQ(width(0), Vec2(40, 40));
    EXPECT_EQ(width(0.5f), Vec2(200, 40));
    EXPECT_EQ(width(7), Vec2(400, 40));
}

}  // namespace
}  // namespace Kelmo
