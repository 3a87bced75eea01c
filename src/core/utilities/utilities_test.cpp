#include "core/utilities/answer_string.h"
#include "core/utilities/canvas_size_notifier.h"
#include "core/utilities/extensions.h"
#include "core/utilities/kelmo_colors.h"
#include "core/utilities/rect_presets.h"
#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(AnswerString, ReadsApostrophesAndSpacesOfAnyKeyboard) {
    const AnswerString answer("auto\u2019s rijden");
    EXPECT_TRUE(answer.Equals("auto's rijden"));
    EXPECT_TRUE(answer.Equals("auto\u2018s\u00A0rijden"));
    EXPECT_FALSE(answer.Equals("Auto's rijden"));
    EXPECT_TRUE(answer.EqualsIgnoringCase("Auto's rijden"));
    EXPECT_FALSE(AnswerString("\u201Cja\u201D").Equals("\"ja\""));
}

TEST(AnswerString, CountsWhateverAWordProcessorHasLeft) {
    for (const char* written : {"de koe ", " de  koe", "de koe\u00A0", "de\u200B \u200Bkoe", "de k\u00ADoe", "\uFEFFde koe"}) {
        EXPECT_TRUE(AnswerString("de koe").Equals(written)) << written;
        EXPECT_TRUE(AnswerString(written).Equals("de koe")) << written;
    }
    EXPECT_FALSE(AnswerString("dekoe").Equals("de koe"));
}

TEST(AnswerString, NeedsNoFullStopAndMayHaveOne) {
    for (const char* typed : {"Seine Brille.", "seine Brille !", "seine Brille..."})
        EXPECT_TRUE(AnswerString("seine Brille").EqualsIgnoringCase(typed)) << typed;
    EXPECT_FALSE(AnswerString("!").Equals("."));
}

TEST(AnswerString, TakesNumbersWithOrWithoutBlanks) {
    const struct {
        const char *typed, *written;
        bool areEqual;
    } cases[] = {{"€17", "€ 17", true},  {"17cm", "17 cm", true},   {"1 000 m", "1000 m", true},
                 {"-3", "\u2212 3", true}, {"21/2", "2 1/2", false}, {"bus halte", "bushalte", false}};
    for (const auto& [typed, written, areEqual] : cases)
        EXPECT_EQ(AnswerString(typed).Equals(written), areEqual) << typed;
}

TEST(Extensions, ShortenTextsAndMapNumbers) {
    EXPECT_EQ(StringEllipse("abcdefgh", 6), "abc...");
    EXPECT_EQ(StringEllipse("abcdef", 6), "abcdef");
    EXPECT_EQ(StringEllipse("żółwie i żaby", 6), "żół...");
    EXPECT_EQ(Remap(5, 0, 10, 100, 200), 150);
    EXPECT_EQ(Remap(20, 0, 10, 100, 200), 300);
    EXPECT_EQ(GetValueOrDefault(std::map<std::string, int>{{"a", 1}}, "b", 7), 7);
}

TEST(Extensions, ShuffleFairly) {
    std::map<std::string, int> seen;
    for (int i = 0; i < 6000; ++i) {
        std::string letters = "abc";
        Shuffle(letters);
        ++seen[letters];
    }
    EXPECT_EQ(seen.size(), 6u);
    for (const auto& [letters, times] : seen) EXPECT_NEAR(times, 1000, 200) << letters;
}

class CanvasTools : public testing::Test {
protected:
    TestApp app;
};

TEST_F(CanvasTools, EndsOnlySequencesThatPlay) {
    const Ref<Node> node = app.OpenText("node:\n    CanvasSizeNotifier");
    int ends = 0;
    const Ref<Sequence> sequence = node->Get<CanvasSizeNotifier>()->Animate().Wait(1).Call([&] { ++ends; });
    sequence->paused = true;
    EXPECT_FALSE(SafeKill(sequence, true));
    sequence->paused = false;
    EXPECT_TRUE(SafeKill(sequence, true));
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(SafeKill(sequence, true));
    EXPECT_FALSE(SafeKill(nullptr));
}

TEST_F(CanvasTools, PutsNodesAtNamedPlaces) {
    const Ref<Node> node = app.OpenText("node: size=100,50");
    const auto place = [&](AnchorPresets anchor, PivotPresets pivot) {
        SetAnchor(*node, anchor, 10, -20);
        SetPivot(*node, pivot);
        app.stage.LayOut();
        return node->Bounds();
    };
    EXPECT_EQ(place(AnchorPresets::TopLeft, PivotPresets::TopLeft), (Rect{{-530, 890}, {-430, 940}}));
    EXPECT_EQ(place(AnchorPresets::HorStretchBottom, PivotPresets::BottomCenter), (Rect{{-580, -980}, {600, -930}}));
    EXPECT_EQ(place(AnchorPresets::VertStretchRight, PivotPresets::MiddleRight).max.x, 550);
}

TEST_F(CanvasTools, KnowsAllColoursByName) {
    const Ref<KelmoColors> colors = app.stage.assets.Get<KelmoColors>("palette");
    for (int i = 0; i < enumSize<EKelmoColor>; ++i) (*colors)[EKelmoColor(i)];
    EXPECT_EQ(colors->colors.size(), std::size_t{enumSize<EKelmoColor>});
    EXPECT_EQ(app.TakeErrors(), "") << "names without a colour";

    const Color gold{1, 0xC7 / 255.0f, 0x3B / 255.0f, 1};
    EXPECT_EQ((*colors)[EKelmoColor::GoldPrimary], gold);
    EXPECT_EQ(app.OpenText("coin:\n    Picture color=GoldPrimary")->Get<Graphic>()->color, gold);
    EXPECT_EQ((*colors)["Gold"], (Color{1, 0, 1, 1}));
    EXPECT_EQ(app.TakeErrors(), "Color \"Gold\" not found\n");
}

TEST_F(CanvasTools, KeepsClearOfNotches) {
    app.stage.screen = {.pixels = {540, 960}, .reference = {1080, 1920}, .hidden = {.top = 120}};
    const Ref<Node> root = app.OpenText(R"(
canvas: anchors=fill
    CanvasSafeArea safeAreasRect=content
    CanvasSizeNotifier
    content: anchors=fill
)");
    const Ref<Node> content = root->Find("content");
    EXPECT_EQ(content->Bounds(), (Rect{{-540, -960}, {540, 720}}));
    int resized = 0;
    root->Get<CanvasSizeNotifier>()->OnCanvasResized.Add(*root, [&] { ++resized; });
    app.stage.screen.hidden = {.left = 135};
    app.Step(2);
    EXPECT_EQ(content->Bounds(), (Rect{{-270, -960}, {540, 960}}));
    EXPECT_EQ(resized, 0);
    app.stage.screen.pixels = {960, 960};
    app.Step(2);
    EXPECT_EQ(resized, 1);
}

}  // namespace
}  // namespace Kelmo
