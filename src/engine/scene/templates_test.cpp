#include "engine/drawing/graphic.h"
#include "engine/scene/setting.h"
#include "engine/scene/shapes.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Palette : public Asset {
    DESCRIBED
public:
    std::string name;
    int timesLoaded = 0;

private:
    void OnLoaded(Assets&) override { ++timesLoaded; }
};
DESCRIBE(Palette, json<&T::name>())

class DarkPalette : public Palette {
    DESCRIBED
};
DESCRIBE(DarkPalette, extends<Palette>())

class Sign : public Component {
    DESCRIBED
public:
    enum class Shape { Round, Square };
    std::string text;
    Shape shape = Shape::Round;
    std::vector<Ref<Sign>> others;
    std::vector<float> weights;
    Ref<Palette> palette;
    Ref<Node> post;
    Ref<Graphic> board;
};
DESCRIBE(Sign, property<&T::text, &T::shape, &T::others, &T::weights, &T::palette, &T::post>(), child<&T::board>())

namespace left { class Twin : public Component { DESCRIBED }; DESCRIBE(Twin) }
namespace right { class Twin : public Component { DESCRIBED }; DESCRIBE(Twin) }

class TemplateTest : public testing::Test {
protected:
    TestApp app;
};

TEST_F(TemplateTest, SetsValuesOfEveryKind) {
    app.assets.Add("night", R"({"class": "DarkPalette", "name": "Night"})");
    const Ref<Sign> sign = app.OpenText(R"(
street:     # with a comment
    Sign text="\"Slow\"\n#1" shape=Square others=left,right weights=1,2.5 palette=night post=left
    board:
        Graphic
    left:
        Sign
    right:
        Sign palette=night
)")->Get<Sign>();
    EXPECT_EQ(sign->text, "\"Slow\"\n#1");
    EXPECT_EQ(sign->shape, Sign::Shape::Square);
    ASSERT_EQ(sign->others.size(), 2u);
    EXPECT_EQ(sign->weights, (std::vector<float>{1, 2.5f}));
    EXPECT_EQ(sign->post->name, "left");
    EXPECT_NE(sign->board, nullptr);
    EXPECT_EQ(sign->palette->name, "Night");
    EXPECT_EQ(sign->palette->Class().name, DarkPalette::Description().name);
    EXPECT_EQ(sign->palette, sign->others[1]->palette);
    EXPECT_EQ(sign->palette->timesLoaded, 1);
    EXPECT_EQ(app.TakeErrors(), "test.ui:7: no Engine.Graphic called board\n"
                                "test.ui:9: no Engine.Graphic called board\n");
}

TEST_F(TemplateTest, ChangesWhatItTakesFromOthers) {
    app.templates.Add("tile", R"(
tile: size=10
    Sign text=plain
    board:
        Graphic
        head: size=20
            Sign text=head
            board:
                Graphic
)");
    const Ref<Node> page = app.OpenText(R"(
page:
    first: tile size=30 head.text="Feed the cat" board.head.size=40
        Sign text=mine
        Sign text=second
        extra:
    last: tile
)");
    const Ref<Node> first = page->Find("first");
    EXPECT_EQ(first->size, (Vec2{30, 30}));
    EXPECT_EQ(first->Get<Sign>()->text, "second") << "both lines mean the one that the tile has";
    EXPECT_EQ(first->Find("head")->Get<Sign>()->text, "Feed the cat");
    EXPECT_EQ(first->Find("head")->size, (Vec2{40, 40}));
    EXPECT_EQ(first->Children().back()->name, "extra");
    EXPECT_EQ(page->Find("last")->Find("head")->Get<Sign>()->text, "head");
}

// "wide" has values that "low" may change once more. What code has set meanwhile comes back with the screen.
TEST_F(TemplateTest, MayHaveOtherValuesOnAShapeOfTheScreen) {
    app.stage.Shared<Shapes>() = {{"wide", [](Vec2 canvas) { return canvas.x > canvas.y; }},
                                  {"low", [](Vec2 canvas) { return canvas.y < 500; }}};
    app.templates.Add("tile", R"(
tile: size=10 | wide size=20 | low size=30
    head:
        Sign text=head shape=Round | wide shape=Square
        board:
            Graphic
)");
    const Ref<Node> page = app.OpenText(R"(
page:
    plain: tile
    own: tile size=11 head.text=mine
        | wide size=21 head.text=wide
)");
    const auto sizes = [&] { return Vec2{page->Find("plain")->size.x, page->Find("own")->size.x}; };
    const Ref<Sign> sign = page->Find("own")->Find("head")->Get<Sign>();
    const struct {
        Vec2 canvas, sizes;
        const char* text;
        Sign::Shape shape;
    } cases[] = {{{600, 800}, {10, 11}, "mine", Sign::Shape::Round},
                 {{800, 600}, {20, 21}, "wide", Sign::Shape::Square},
                 {{800, 400}, {30, 21}, "wide", Sign::Shape::Square},
                 {{900, 600}, {20, 21}, "wide", Sign::Shape::Square},
                 {{800, 400}, {30, 21}, "wide", Sign::Shape::Square},
                 {{600, 800}, {10, 11}, "mine", Sign::Shape::Round}};
    for (const auto& [canvas, expected, text, shape] : cases) {
        app.stage.screen.pixels = app.stage.screen.reference = canvas;
        app.Step();
        EXPECT_EQ(sizes(), expected) << canvas.x << " x " << canvas.y;
        EXPECT_EQ(sign->text, text) << canvas.x << " x " << canvas.y;
        EXPECT_EQ(sign->shape, shape) << canvas.x << " x " << canvas.y;
    }
    sign->text = "from code";
    for (const Vec2 canvas : {Vec2{800, 600}, Vec2{600, 800}}) {
        app.stage.screen.pixels = app.stage.screen.reference = canvas;
        app.Step();
        EXPECT_EQ(sign->text, canvas.x > canvas.y ? "wide" : "from code");
    }
}

TEST_F(TemplateTest, NamesTheLineOfAMistakeAndShowsTheRest) {
    static constexpr std::pair<const char*, const char*> cases[] = {
        {"a:\n    Shde", "test.ui:2: there is no component Shde"},
        {"a:\n    Twin", "test.ui:2: Twin may be Kelmo.(anonymous namespace).right.Twin or "
                         "Kelmo.(anonymous namespace).left.Twin: write the full name"},
        {"a:\n\n    Graphic txt=Hello", "test.ui:3: Engine.Graphic has no property txt"},
        {"a: depth=deep", "test.ui:1: \"deep\" is not a number"},
        {"a: answer_buton", "test.ui:1: there is no template answer_buton"},
        {"a:\n  Graphic", "test.ui:2: indent by 4 spaces under a node"},
        {"a:\n    Graphic color=\"red", "test.ui:2: a quote is not closed"},
        {"a: test", "test.ui:1: template test contains itself"},
        {"a: | wide depth=deep", "test.ui:1: \"deep\" is not a number"},
        {"a:\n    | wide\n    | tall depth=1", "test.ui:3: there is no shape tall"},
        {"a: | depth=1", "test.ui:1: a bar is followed by a shape's name"},
        {"a:\n    Shde\n        | wide x=1", "test.ui:2: there is no component Shde\n"
                                          "test.ui:3: what is above the bar is missing or wrong"},
        {"a: other\n    | wide b.c=1", "test.ui:2: there is no b in a"},
        {"a: other b.c=1", "test.ui:1: there is no b in a"},
        {"a: other depth.c=1", "test.ui:1: there is no depth in a"},
        {"a:\n    Sign palette=no", "test.ui:2: there is no asset no\ntest.ui:2: no Engine.Graphic called board"},
    };
    app.templates.Add("other", "other:");
    for (const auto& [text, message] : cases) {
        const Ref<Node> node = app.OpenText(std::string(text) + "\n    after:\n");
        EXPECT_EQ(app.TakeErrors(), std::string(message) + "\n");
        EXPECT_NE(node->Find("after"), nullptr);
    }
    app.assets.Add("typo", R"({"nme": "Night"})");
    app.assets.Get<Palette>("typo");
    EXPECT_EQ(app.TakeErrors(), "typo.json: there is no field nme\n");
    app.assets.Add("twins", R"({"name": "Night", "name": "Day"})");
    app.assets.Get<Palette>("twins");
    EXPECT_EQ(app.TakeErrors(), "twins.json: \"name\" stands there twice\n");
}

TEST_F(TemplateTest, CanBeMadeLater) {
    app.templates.Add("tile", "tile:");
    int made = 0, failed = 0;
    const auto count = [&](const Ref<Node>& node) { ++(node ? made : failed); };
    app.templates.InstantiateLater("tile", app.stage.Root(), count);
    app.templates.InstantiateLater("tyle", app.stage.Root(), count);
    Node& parent = app.stage.Root().AddChild("parent");
    app.templates.InstantiateLater("tile", parent, count);
    parent.DestroyNow();
    EXPECT_EQ(made + failed, 0);
    app.Step();
    EXPECT_EQ(made, 1);
    EXPECT_EQ(failed, 2);
    EXPECT_EQ(app.TakeErrors(), "there is no template tyle\n");
}

// Every template of the app: what is wrong in one fails here with its file and line.
TEST_F(TemplateTest, AllAreRight) {
    for (const std::string& name : app.templates.Names()) app.templates.Check(name, app.stage);
}

}  // namespace
}  // namespace Kelmo
