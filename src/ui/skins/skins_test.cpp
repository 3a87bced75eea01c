/*
 * Checks skins inside a whole TestApp, from the lookup by name to the colours that end up on
 * pictures and bevels. Sets come from the app's own asset or from short JSON texts, scenes from
 * text templates. The tile tests drive a BevelSkinner and read the result back from the components
 * beside it, while the builder test uses a widget that writes down its calls.
 */
#include "core/smart_logger.h"
#include "engine/objects/json.h"
#include "testing/test_app.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/skins/font_set.h"
#include "ui/skins/painters.h"
#include "ui/skins/skin_builder.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Eight digits and the closing zero fill the nine chars exactly. Comparing this text ignores
// differences smaller than a byte and makes a failure readable: opaque red is FF0000FF.
std::string Hex(Color color) {
    const Rgba bytes = color;
    char text[9];
    std::snprintf(text, sizeof text, "%02X%02X%02X%02X", bytes.r, bytes.g, bytes.b, bytes.a);
    return text;
}

class Skins : public testing::Test {
protected:
    // The JSON text is both name and content, so two different texts in one test do not share an
    // asset.
    Ref<SkinSetData> SetOf(const std::string& json) {
        app.assets.Add(json, json);  // under a name of its own
        return app.assets.Get<SkinSetData>(json);
    }

    TestApp app;
    // Stays below app: members are initialised in this order, and this one already loads from it.
    const Ref<SkinSetData> skins = app.assets.Get<SkinSetData>("skins");
};

TEST_F(Skins, HaveADefaultForUnknownNames) {
    EXPECT_EQ(skins->NameToSkin("cta_orange")->name, "cta_orange");
    for (const char* unknown : {"", "no such skin"}) EXPECT_EQ(skins->NameToSkin(unknown)->name, "azure");
    const Ref<SkinSetData> few =
        SetOf(R"({"defaultSkinModel": "green", "skins": [{"name": "white"}, {"name": "green"}]})");
    EXPECT_EQ(few->NameToSkin("azure")->name, "green");
    EXPECT_EQ(SetOf("{}")->NameToSkin("azure"), nullptr);
}

TEST_F(Skins, AreThereForAllThatScreensAndTheServerAskFor) {
    std::istringstream names(R"(azure white ux_default ux_default_button ux_golden ux_golden_alternate ux_runner
        ux_image_white ux_correct ux_incorrect ux_audio_button cta_orange cta_secondary
        answer_button answer_button_correct answer_button_corrected
        kelmo_jr kelmo_jr_cta kelmo_jr_ctb kelmo_sr_ctc_white
        sums spelling reading clock money animals earth body shapes music traffic english)");
    for (std::string name; names >> name;) {
        // Find and not NameToSkin, whose fallback to azure would hide a missing name.
        const Ref<SkinModel> skin = skins->Find(name);
        ASSERT_TRUE(skin) << name;
        for (const Color color : skin->GetNewPalletColors()) EXPECT_EQ(color.a, 1) << name;
        EXPECT_EQ(skin->button_down, skin->track) << name;
    }
}

TEST_F(Skins, TakeTheFirstOfTwoWithOneNameAndLeaveOutGaps) {
    const Ref<SkinSetData> twice =
        SetOf(R"({"skins": [{"name": "a", "panel": "#FF0000"}, null, {"name": "a", "panel": "#00FF00"}]})");
    EXPECT_EQ(Hex(twice->Find("a")->panel), "FF0000FF");
    const std::string log = SmartLogger::GetLogger<SkinSetData>().GetLastMessages();
    for (const char* fault : {"Trying to add two skins with the same name: \"a\"",
                              "There is a missing Skin Model in the SkinSetData"})
        EXPECT_TRUE(log.find(fault) != log.npos) << log;
}

TEST_F(Skins, TakeColoursFromTheTableOfTheAppWhereTheyNameThem) {
    const Ref<SkinSetData> some = SetOf(R"({"skins": [{"name": "x", "light": "#FF0000", "primary": "#00FF00",
                                            "colorPrimary": "AzurePrimary"}]})");
    const Ref<SkinModel> skin = some->Find("x");
    // The skin gives its primary colour twice, as a hex value and as a name from the palette, and
    // the name wins. Light has just the hex value and keeps it.
    const Color azure = (*skin->colors)[EKelmoColor::AzurePrimary];
    EXPECT_EQ(skin->Primary(), azure);
    EXPECT_EQ((*skin)[ESkinColor::Primary], azure);
    EXPECT_EQ(Hex(skin->Light()), "FF0000FF");
    // A number outside the enum gives an opaque mid grey instead of failing.
    EXPECT_EQ(Hex((*skin)[static_cast<ESkinColor>(99)]), "808080FF");

    const Ref<SkinModel> other = Make<SkinModel>();
    // The unknown key must not stop the known one from being applied. Merge then takes over just
    // what the other skin has set: panel turns blue, light stays red.
    other->ApplyJSON({{"panel", "#0000FF"}, {"nonsense", "#0000FF"}});
    skin->Merge(*other);
    EXPECT_EQ(Hex(skin->panel), "0000FFFF");
    EXPECT_EQ(Hex(skin->Light()), "FF0000FF") << "the other one has none";
}

TEST_F(Skins, DressWhatFollowsTheAgeSegment) {
    // The star stands for the segment: one pattern gives KelmoJRDark for junior and KelmoSRDark
    // for senior.
    const Ref<Node> card = app.OpenText("card:\n    Picture\n    ColorSegmentation colors=kelmo_*:Dark");
    const auto color = [&](SegmentsEnum segment) {
        app.segmentation->SwitchSegmentation(segment, nullptr, 0);
        return card->Get<Picture>()->color;
    };
    const KelmoColors& colors = *app.assets.Get<KelmoColors>("palette");
    EXPECT_EQ(color(SegmentsEnum::junior), colors["KelmoJRDark"]);
    EXPECT_EQ(color(SegmentsEnum::senior), colors["KelmoSRDark"]);
    EXPECT_EQ(ColorSegment().Color(), Color());
}

// What the picture, the edge and the hole look like, each as the name of the skin's colour.
struct Look {
    const char* line;
    bool down, disabled;
    Color SkinModel::* face;
    // Null stands for PrimaryDark(), a method and so out of reach for a pointer to a data member.
    Color SkinModel::* edge;
};

TEST_F(Skins, PaintTilesInEveryState) {
    // The fourth row shows that disabled outranks down. With the panel colour on, a raised azure
    // tile has panel as its face, and the button colour moves to the edge once it is pressed;
    // white keeps its usual colours in spite of the option.
    static constexpr Look looks[] = {
        {"skin=azure", false, false, &SkinModel::button, &SkinModel::bevel},
        {"skin=azure", true, false, &SkinModel::button_down, nullptr},
        {"skin=azure enableDownColor=false", true, false, &SkinModel::button, nullptr},
        {"skin=azure", true, true, &SkinModel::button_disabled, &SkinModel::button_disabled_bevel},
        {"skin=azure usePanelColorAsButtonColor=true", false, false, &SkinModel::panel, nullptr},
        {"skin=azure usePanelColorAsButtonColor=true", true, false, &SkinModel::button_down, &SkinModel::button},
        {"skin=white usePanelColorAsButtonColor=true", false, false, &SkinModel::button, &SkinModel::bevel},
    };
    for (const Look& look : looks) {
        const std::string tiles = "tile:\n    Picture\n    RoundBevelEffect\n    BevelSkinner ";
        const Ref<Node> tile = app.OpenText(tiles + look.line);
        const RoundBevelEffect& effect = *tile->Get<RoundBevelEffect>();
        const Ref<BevelSkinner> skinner = tile->Get<BevelSkinner>();
        skinner->SetDown(look.down);
        skinner->SetDisabled(look.disabled);
        const SkinModel& skin = *skinner->Skin();
        const auto text = std::string(look.line) + (look.down ? " down" : "") + (look.disabled ? " disabled" : "");
        EXPECT_EQ(Hex(tile->Get<Picture>()->color), Hex(skin.*look.face)) << text;
        EXPECT_EQ(Hex(effect.BevelColor()), Hex(look.edge ? skin.*look.edge : skin.PrimaryDark())) << text;
        // The hole follows the down state alone: the row that is both down and disabled still
        // expects PrimaryDark.
        EXPECT_EQ(Hex(effect.CarveColor()), Hex(look.down ? skin.PrimaryDark() : skin.bevel)) << text;
    }
}

TEST_F(Skins, ShowThePanelBehindATileThatHasSunk) {
    const Ref<Node> tile = app.OpenText("tile:\n    Picture\n    RoundBevelEffect\n    BevelSkinner skin=azure");
    const Ref<BevelSkinner> skinner = tile->Get<BevelSkinner>();
    const Ref<RoundBevelEffect> effect = tile->Get<RoundBevelEffect>();
    const Ref<SkinModel> white = skins->Find("white");
    // The hole shows what lies behind the tile, so its colour comes from the white panel skin and
    // not from the tile's azure: bevel while raised, PrimaryDark once sunk.
    skinner->SetPanelSkin(white);
    EXPECT_EQ(effect->CarveColor(), white->bevel);
    skinner->SetDown(true);
    EXPECT_EQ(effect->CarveColor(), white->PrimaryDark());
    skinner->ApplyConfig();
    EXPECT_EQ(effect->Radius(), 15);
    EXPECT_EQ(effect->Divisions(), 5);
}

// Records its calls in order, so a test sees their number as well as the last skin.
class SkinnedWidget : public Component, public ISkinable {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>& skin, bool enabled) override {
        heard.push_back(skin->name + (enabled ? " on" : " off"));
    }
    std::vector<std::string> heard;
};
DESCRIBE(SkinnedWidget)

TEST_F(Skins, GoToAllWidgetsOfATemplate) {
    // parent_skinable reaches widgets on the children of the named node, direct_skinable those on
    // the node itself. The nodes empty and plain have nothing to dress and must not get in the
    // way.
    const Ref<Node> screen = app.OpenText(R"(
screen:
    SkinBuilder skin=azure parent_skinable=holder,empty direct_skinable=button,plain
    holder:
        first:
            SkinnedWidget
    empty:
    plain:
    button:
        SkinnedWidget
)");
    screen->Get<SkinBuilder>()->ApplySkin(skins->Find("white"), false);
    // A null skin means the builder's own, so the third entry is azure again; the first came from
    // opening the screen.
    screen->Get<SkinBuilder>()->ApplySkin(nullptr, true);
    const std::vector<std::string> expected{"azure on", "white off", "azure on"};
    EXPECT_EQ(app.Find("first")->Get<SkinnedWidget>()->heard, expected);
    EXPECT_EQ(app.Find("button")->Get<SkinnedWidget>()->heard, expected);

    app.templates.Add("label", "label:\n    SkinBuilder skin=azure direct_skinable=label\n    SkinnedWidget");
    const Ref<Node> label = app.templates.Instantiate("label", app.stage.Root());
    // This skin arrives before the builder has applied its own. The two steps give it the chance
    // to do so, and the single entry shows that azure does not follow.
    label->Get<SkinBuilder>()->ApplySkin(skins->Find("white"), true);
    app.Step(2);
    EXPECT_EQ(label->Get<SkinnedWidget>()->heard, std::vector<std::string>{"white on"}) << "it keeps its first skin";
}

TEST_F(Skins, ComeWithFonts) {
    app.assets.Add("fonts", R"({"mainBold": "Baloo-Bold", "mainRegular": "Nunito-Bold"})");
    const Ref<FontSet> fonts = app.assets.Get<FontSet>("fonts");
    // The JSON has another font under mainRegular, yet the main bold one is expected here and for
    // the name mainnormal; an unknown name gives an empty string.
    EXPECT_EQ(fonts->Get(EKelmoFonts::MainRegular), "Baloo-Bold");
    EXPECT_EQ((*fonts)["mainnormal"], "Baloo-Bold");
    EXPECT_EQ((*fonts)["comic"], "");
}

}  // namespace
}  // namespace Kelmo
