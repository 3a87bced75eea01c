#include "engine/canvas/layout.h"
#include "engine/canvas/fitters.h"
#include "engine/canvas/gives_way.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Layout : public testing::Test {
protected:
    std::string Dump(const std::string& text) {
        app.OpenText(text);
        return app.Dump();
    }

    TestApp app;
};

TEST_F(Layout, RowsShareTheirRoom) {
    EXPECT_EQ(Dump(R"(
row: anchors=BottomLeft pivot=0,0 size=400,100
    Row padding=10,20,30,40 spacing=10
    fixed: width=100
    once: flexible=1
    gone: ignoresLayout=true
    twice: flexible=2
)"), R"(
row 0,0 400x100
  fixed 10,20 100x40
  once 120,20 80x40
  gone 200,50 0x0
  twice 210,20 160x40
)");
}

TEST_F(Layout, WhatIsTooLongShrinksToItsMinimum) {
    EXPECT_EQ(Dump(R"(
row: anchors=BottomLeft pivot=0,0 size=200,10
    Row
    soft: width=300
    hard: minimum=100,-1
)"), R"(
row 0,0 200x10
  soft 0,0 100x10
  hard 100,0 100x10
)");
}

TEST_F(Layout, ChildrenThatDoNotExpandAreAligned) {
    EXPECT_EQ(Dump(R"(
column: anchors=BottomLeft pivot=0,0 size=100,100
    Column alignment=BottomRight expand=0 padding=0,-10,0,0
    a: preferred=40,20
    b: preferred=10,20
)"), R"(
column 0,0 100x100
  a 60,10 40x20
  b 90,-10 10x20
)");
}

TEST_F(Layout, GridsWrapAndFittersFollowTheirContent) {
    EXPECT_EQ(Dump(R"(
grid: anchors=BottomLeft pivot=0,0 size=250,0
    Grid cell=100,50 spacing=10 padding=5 alignment=Top
    SizeFitter height=Preferred
    a:
    b:
    c:
)"), R"(
grid 0,0 250x120
  a 20,65 100x50
  b 130,65 100x50
  c 20,5 100x50
)");
}

TEST_F(Layout, ACardIsAsWideAsItsWordsUpToALimit) {
    EXPECT_EQ(Dump(R"(
page: anchors=BottomLeft pivot=0,0 size=300,20
    short: anchors=left pivot=0,0.5
        Row
        SizeFitter width=Preferred widest=250
        word: preferred=100
    long: anchors=left pivot=0,0.5
        Row
        SizeFitter width=Preferred widest=250
        words: preferred=900
)"), R"(
page 0,0 300x20
  short 0,0 100x20
    word 0,0 100x20
  long 0,0 250x20
    words 0,0 250x20
)");
}

TEST_F(Layout, CellsGrowWithAPageThatFillsItsView) {
    EXPECT_EQ(Dump(R"(
view: anchors=BottomLeft pivot=0,0 size=210,200
    page: anchors=top pivot=0.5,1
        Column
        SizeFitter height=Minimum fillsParent=true
        title: minimum=0,50
        grid: flexible=0,1
            Grid cell=100,30 spacing=10 columns=2 tallest=60 centresLastRow=true
            a:
            b:
            c:
)"), R"(
view 0,0 210x200
  page 0,0 210x200
    title 0,150 210x50
    grid 0,0 210x150
      a 0,90 100x60
      b 110,90 100x60
      c 55,20 100x60
)");
}

TEST_F(Layout, KeepsTheShapeOfPictures) {
    const std::pair<const char*, Vec2> cases[] = {
        {"size=100,7 / AspectFitter ratio=2", {100, 50}},
        {"size=7,100 / AspectFitter ratio=2 mode=WidthFromHeight", {200, 100}},
        {"anchors=fill / AspectFitter ratio=1 mode=InsideParent", {1080, 1080}},
        {"anchors=fill / AspectFitter ratio=1 mode=AroundParent", {1920, 1920}},
    };
    for (const auto& [text, size] : cases) {
        const std::string line = text;
        const std::size_t slash = line.find('/');
        const Ref<Node> node = app.OpenText("picture: " + line.substr(0, slash) + "\n    " + line.substr(slash + 2));
        EXPECT_EQ(node->rect.Size(), size) << text;
    }
}

// It makes do with 20 less.
class Modest : public Component {
    DESCRIBED
private:
    float MinimumLength(Axis) const override { return GivesWay::On(*node) ? 80 : 100; }
};
DESCRIBE(Modest)

class PageWithRanks : public Component {
    DESCRIBED
private:
    void FitNode(Axis axis) override {
        if (axis == &Vec2::y) node->SetLength(axis, GivesWay::Fit(*node, node->Parent()->rect.Size().y));
    }
};
DESCRIBE(PageWithRanks)

TEST_F(Layout, WhereAPageDoesNotFitItsPartsGiveWayInTheOrderOfTheirRanks) {
    app.OpenText(R"(
view:
    page: size=100,0
        Column
        PageWithRanks
        last:
            GivesWay rank=2
            Modest
        never:
            Modest
        first:
            GivesWay rank=1
            Modest
)");
    const struct {
        float view, first, last;
    } cases[] = {{300, 100, 100}, {299, 80, 100}, {270, 80, 80}, {100, 80, 80}, {300, 100, 100}};
    for (const auto& [view, first, last] : cases) {
        app.Find("view")->size.y = view;
        app.Step();
        const auto heightOf = [&](const char* part) { return app.Find(part)->rect.Size().y; };
        EXPECT_EQ(heightOf("first"), first) << view;
        EXPECT_EQ(heightOf("last"), last) << view;
        EXPECT_EQ(heightOf("page"), first + last + 100) << view;
    }
}

// The frame's own layout leaves alone what a tween has moved; a layout by code does not.
TEST_F(Layout, CanBeDoneAtOnceForOneBranch) {
    const Ref<Node> column = app.OpenText(R"(
column: anchors=BottomLeft pivot=0,0 size=100,100
    Column
    a: height=20
    b: height=20
)");
    const Ref<Node> a = column->Find("a"), b = column->Find("b");
    a->position.x += 500;
    app.Step();
    EXPECT_EQ(a->Bounds().min, (Vec2{-40, -880}));

    a->preferred.y = 50;
    column->LayOut();
    EXPECT_EQ(a->Bounds(), (Rect{{-540, -910}, {-440, -860}}));
    EXPECT_EQ(b->Bounds().max.y, -910);
    EXPECT_EQ(column->PreferredLength(&Vec2::y), 70);
}

TEST_F(Layout, PlacesWhoeverComesBackToIt) {
    const Ref<Node> column = app.OpenText("column: size=100,100\n    Column\n    a: height=20");
    const Ref<Node> a = column->Find("a");
    const auto moveWhileAway = [&] {
        app.Step();
        a->position = {500, 500};
    };
    column->Get<Column>()->SetEnabled(false);
    moveWhileAway();
    column->Get<Column>()->SetEnabled(true);
    app.Step();
    EXPECT_EQ(a->position, (Vec2{50, -10}));

    a->ignoresLayout = true;
    moveWhileAway();
    a->ignoresLayout = false;
    app.Step();
    EXPECT_EQ(a->position, (Vec2{50, -10}));
}

}  // namespace
}  // namespace Kelmo
