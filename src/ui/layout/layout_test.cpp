#include "testing/test_app.h"
#include "ui/layout/minimal_content_size_fitter.h"
#include "ui/layout/responsive_layouts.h"
#include "ui/layout/screen_scale_helper.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct AnswerGrid {
    Vec2 window;
    float width;
    int answers, columns;
    float cell;
};

constexpr Vec2 tabletOnItsSide{2560, 1920};

TEST(Layouts, GiveAnswersAsManyColumnsAsLookWell) {
    static constexpr AnswerGrid grids[] = {
        {TestApp::phone, 1080, 4, 2, 420},  {TestApp::phoneOnItsSide, 2560, 6, 2, 1160},
        {TestApp::tablet, 1920, 2, 2, 544}, {TestApp::tablet, 1920, 3, 3, 544},
        {TestApp::tablet, 1920, 4, 4, 396}, {TestApp::tablet, 1920, 5, 3, 544},
        {tabletOnItsSide, 1920, 2, 2, 396}, {tabletOnItsSide, 1920, 3, 3, 396}, {tabletOnItsSide, 1920, 4, 4, 396},
        {tabletOnItsSide, 1920, 5, 5, 307.2f},   {tabletOnItsSide, 1920, 6, 5, 384},
    };
    for (const AnswerGrid& wanted : grids) {
        TestApp app(wanted.window);
        const Ref<Node> node = app.OpenText("answers:\n    Grid\n    ResponsiveGridLayoutGroup hasAudio=true");
        node->Get<ResponsiveGridLayoutGroup>()->CalculateGrid(wanted.width, wanted.answers);
        const Grid& grid = *node->Get<Grid>();
        EXPECT_EQ(grid.columns, wanted.columns) << wanted.answers;
        EXPECT_NEAR(grid.cell.x, wanted.cell, 0.01f) << wanted.answers;
        EXPECT_NEAR(grid.cell.y, wanted.cell * 1.036f, 0.01f) << wanted.answers;
        EXPECT_EQ(grid.spacing, Vec2(48, 48 + 135));
    }
}

TEST(Layouts, TakeOtherLengthsOnTablets) {
    for (const Vec2 window : {TestApp::phone, TestApp::tablet}) {
        TestApp app(window);
        const bool isTablet = window == TestApp::tablet;
        const Ref<Node> node = app.OpenText(R"(
list: height=100
    Column spacing=10
    Grid cell=50
    ResponsiveLayoutElement preferred=-1,200
    ResponsiveVerticalLayoutGroup spacing=30 padding=5
    GridLayoutSizer phoneCellSize=60 tabletCellSize=80
)");
        EXPECT_EQ(node->preferred.y, isTablet ? 200 : 100);
        EXPECT_EQ(node->Get<Column>()->spacing, isTablet ? 30 : 10);
        EXPECT_EQ(node->Get<Grid>()->cell.x, isTablet ? 80 : 60);
    }
}

TEST(Layouts, GrowWithTheirContentAndStayLarge) {
    TestApp app;
    const Ref<Node> box = app.OpenText(R"(
box:
    Row
    MinimalContentSizeFitter width=Preferred
    word: width=300
)");
    app.Find("word")->preferred.x = 100;
    app.Step();
    EXPECT_EQ(box->rect.Size().x, 300);
    app.Find("word")->preferred.x = 400;
    app.Step();
    EXPECT_EQ(box->rect.Size().x, 400);
}

TEST(Layouts, KnowHowLargeAKeyboardIsOnTheCanvas) {
    EXPECT_EQ(ScreenScaleHelper({{0, 0}, {1080, 1920}}, {{0, 0}, {608, 1080}}).ScreenSizeToCanvas(540), 960);
}

}  // namespace
}  // namespace Kelmo
