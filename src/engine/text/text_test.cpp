#include "engine/text/fonts.h"
#include "engine/text/text.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class TextInScene : public testing::Test {
protected:
    Ref<Node> Open(std::string text) {
        app.stage.templates.Add("test", std::move(text));
        return app.Open("test");
    }

    const Painter::Frame& Draw() {
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return painter.frame;
    }

    TestApp app;
    Painter painter;
};

TEST_F(TextInScene, TakesTheHeightThatItsWidthNeeds) {
    const Ref<Node> card = Open(R"(
card: anchors=0,0,0,0 size=600,500 pivot=0,0
    Column
    title:
        Text text="Der <b>Marienkäfer</b> krabbelt über die Wiese" font=Nunito-Bold size=50
    below: flexible=1
)");
    const Ref<Text> title = card->GetBelow<Text>();
    EXPECT_EQ(title->InWords(), "Der Marienkäfer krabbelt über die Wiese");
    EXPECT_EQ(title->LineCount(), 2u);
    const float line = title->Layout().lines[0].top - title->Layout().lines[0].bottom;
    EXPECT_NEAR(title->node->rect.Size().y, 2 * line, 0.01);

    title->text = "Käfer";
    app.Step();
    EXPECT_NEAR(title->node->rect.Size().y, line, 0.01);
    EXPECT_NEAR(title->RightEdge(), title->PreferredSize().x / 2, 0.01);
}

TEST_F(TextInScene, GoesOnInAnotherText) {
    const Ref<Node> card = Open(R"(
card: size=600,600
    first: anchors=top size=0,150
        Text text="Der Marienkäfer krabbelt über die Wiese und wünscht sich" font=Nunito-Bold size=50 overflow=Truncate
    second: anchors=bottom size=0,150
        Text continues=first font=Nunito-Bold size=50
)");
    const Ref<Text> first = card->Find("first")->Get<Text>(), second = card->Find("second")->Get<Text>();
    EXPECT_EQ(second->Layout().lines[0].begin, first->Layout().lines[1].end);
    EXPECT_EQ(second->LineCount(), 1u);
    first->text = "Kurz";
    EXPECT_EQ(second->LineCount(), 0u);
}

TEST_F(TextInScene, KnowsWhichLinkIsTouched) {
    const Ref<Text> text = Open(R"(
terms: size=900,300
    Text text="Lees de <link=terms><u>voorwaarden</u></link> en <link=privacy>meer</link>." font=Nunito-Bold size=50
)")->Get<Text>();
    const auto middleOf = [&](std::size_t character) {
        const TextLayout& layout = text->Layout();
        return text->node->toStage * Vec2{layout.lefts[character] + 5, layout.lines[0].baseline + 5};
    };
    EXPECT_EQ(text->LinkAt(middleOf(2)), "");
    EXPECT_EQ(text->LinkAt(middleOf(10)), "terms");
    EXPECT_EQ(text->LinkAt(middleOf(24)), "privacy");
}

TEST_F(TextInScene, KeepsItsTrianglesWhileItMovesAndIsSharpAgainAtRest) {
    const Ref<Node> node = Open(R"(
label: size=400,200
    Text text="Hoi" font=Baloo-Bold size=60
)");
    const auto firstCorner = [&] { return Draw().points.at(0).pixel; };
    const auto isWhole = [](Vec2 pixel) { return pixel == Vec2{std::round(pixel.x), std::round(pixel.y)}; };
    Vec2 before = firstCorner();
    EXPECT_TRUE(isWhole(before));
    node->position.x += 10.3f;
    app.Step();
    EXPECT_NEAR(firstCorner().x, before.x + 10.3f, 0.01);
    EXPECT_TRUE(isWhole(firstCorner()));
}

}  // namespace
}  // namespace Kelmo
