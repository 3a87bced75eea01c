/*
 * Checks the layout components against sizes and places worked out by hand. Many tests write a
 * small tree of nodes as text, open it in a TestApp with a window of a given size, step the app so
 * that layout runs, and then read bounds or fields. Tables of cases run the same tree on phones,
 * tablets and wide windows, each in an app of its own unless the change of window is itself under
 * test. Places on the stage count from its middle, with y upwards.
 */
#include "testing/test_app.h"
#include "ui/layout/equal_cells.h"
#include "ui/layout/growing.h"
#include "ui/layout/minimal_content_size_fitter.h"
#include "ui/layout/paired_column.h"
#include "ui/layout/ranking_hierarchy.h"
#include "ui/layout/responsive_layouts.h"
#include "ui/layout/scene_placement.h"
#include "ui/layout/screen_scale_helper.h"
#include "ui/layout/stack_stagger_bubbles.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// One case: width and answers go into CalculateGrid, columns and cell are what has to come out.
// The cell is given by its width; the height is checked as 1.036 times that.
struct AnswerGrid {
    Vec2 window;
    float width;
    int answers, columns;
    float cell;
};

constexpr Vec2 tabletOnItsSide{2560, 1920};

// On a tablet four cells of 396 with three gaps of 48 take 1728 of 1920 units, and so do three of
// 544 with two gaps. Two answers get no larger cells than three do, and five go into three columns
// rather than shrink further.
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
        // The gap between rows is 135 larger than the one between columns, whatever the window,
        // with hasAudio set in the text.
        EXPECT_EQ(grid.spacing, Vec2(48, 48 + 135));
    }
}

// Six cells in 1000x400 with gaps of 20 need two rows in three columns, which leaves 420 / 2 - 20
// = 190 for the height. Three cells in 1000x5000 could be 1000 wide in one column, but tallest
// stops them at 600.
TEST(Layouts, FindInHowManyColumnsCellsAreLargest) {
    static constexpr struct {
        int count;
        Vec2 room;
        int columns;
        float size;
    } cases[] = {
        {4, {1000, 250}, 4, 235}, {4, {1000, 1000}, 2, 490}, {6, {1000, 400}, 3, 190},
        {3, {600, 400}, 3, 186.67f},  // in two they are no larger, and one would stand alone
        {3, {1000, 5000}, 1, 600},    // as large as they may be
        {0, {1000, 1000}, 1, 600},
    };
    for (const auto& [count, room, columns, size] : cases) {
        const EqualCells cells{.count = count, .room = room, .gap = {20, 20}, .tallest = 600};
        // Without the lower limit, a count of 0 would ask for columns from 1 to 0 and leave
        // BestColumns nothing to choose from.
        EXPECT_EQ(cells.BestColumns(1, std::max(count, 1)), columns) << count << " in " << room.x << "x" << room.y;
        EXPECT_NEAR(cells.SizeIn(columns).y, size, 0.01f);
    }
}

// Both windows read the same text. On the phone the height of 100 and the spacing of 10 have to
// survive, while GridLayoutSizer replaces the cell of 50 on either device. The values are read
// straight after opening, without a step.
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

TEST(Layouts, FillTheRoomThatThereIs) {
    // The scale changes the room that the grid sees. At 1920x2160 the page is scaled by 1.125 and
    // so is 1706.67 units wide inside; (1706.67 + 15) / 335 gives five columns, and 1721.67 / 5 -
    // 15 rounds down to 329.
    const struct {
        Vec2 window;
        float scale, cell;
    } cases[] = {{TestApp::phone, 1, 350},      {{1080, 2400}, 1, 350},
                 {TestApp::tablet, 1, 372},     {{1920, 2160}, 1.125f, 329},
                 {{1920, 2560}, 4.0f / 3, 348}, {{1920, 3072}, 4.0f / 3, 348},
                 {{2560, 1920}, 1, 353},        {{3072, 1920}, 1, 328}};
    for (const auto& [window, scale, cell] : cases) {
        TestApp app(window);
        const Ref<Node> page = app.OpenText(R"(
page: anchors=fill
    LargerWhenUpright
    tiles: anchors=fill
        Grid cell=320,160 spacing=15
        StretchedCells
)");
        app.Step();
        EXPECT_EQ(page->scale.x, scale);
        // The anchors shrink as the scale grows, so the page is as high as the window in each
        // case.
        EXPECT_NEAR(page->Bounds().Size().y, window.y, 0.1f);
        const Vec2 stretched = app.Find("tiles")->Get<Grid>()->cell;
        // Widths are rounded down, hence the tolerance: 2560 units give 352.86, which becomes 352
        // where the table has 353.
        EXPECT_NEAR(stretched.x, cell, 1) << window.x;
        EXPECT_NEAR(stretched.y, stretched.x / 2, 0.1f);
    }
}

// The text starts with the column on and the row off, so only the wide window needs a switch. Both
// children are equally high, so their lower edges agree only when they stand side by side.
TEST(Layouts, StandBesideEachOtherWhereThereIsNoHeight) {
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide}) {
        TestApp app(window);
        app.OpenText(R"(
page: anchors=fill
    Column
    Row enabled=false
    RowWhereLow
    one: preferred=500
    other: preferred=500
)");
        app.Step();
        const bool isLow = window == TestApp::phoneOnItsSide;
        EXPECT_EQ(app.Find("one")->Bounds().min.y == app.Find("other")->Bounds().min.y, isLow);
    }
}

// The wide window leaves 2480 units inside the padding, so each half is (2480 - 20) / 2 = 1230.
// There low is stretched to the 300 of high, its neighbour, while lonely has no partner and whole
// asks for flexible width, so both take the full row.
TEST(Layouts, PairWhatIsNarrowWhereThereIsRoom) {
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide}) {
        TestApp app(window);
        const Ref<Node> page = app.OpenText(R"(
page: anchors=top pivot=0.5,1
    PairedColumn spacing=20,10 padding=40,0
    SizeFitter height=Preferred
    low: height=100
    high: height=300
    lonely: height=200
    whole: height=50 flexible=1,0
)");
        app.Step();
        const auto boundsOf = [&](const char* name) { return app.Find(name)->Bounds(); };
        const bool isWide = window == TestApp::phoneOnItsSide;
        const float room = window.x - 80, half = (room - 20) / 2;
        EXPECT_EQ(boundsOf("low").Size(), isWide ? Vec2(half, 300) : Vec2(room, 100));
        EXPECT_EQ(boundsOf("high").min.x - page->Bounds().min.x, isWide ? 60 + half : 40);
        EXPECT_EQ(boundsOf("lonely").Size(), Vec2(room, 200));
        EXPECT_EQ(boundsOf("whole").Size(), Vec2(room, 50));
        // Wide, the rows are 300, 200 and 50 high with two gaps of 10, which makes 570. On the
        // phone all four stand below each other: 650 and three gaps make 680.
        EXPECT_EQ(page->Bounds().Size().y, isWide ? 570 : 680);
        // Now a child without a partner keeps to its half, but one with flexible width still takes
        // the whole row.
        page->Get<PairedColumn>()->fillsRows = false;
        page->LayOut();
        EXPECT_EQ(boundsOf("lonely").Size().x, isWide ? half : room);
        EXPECT_EQ(boundsOf("whole").Size().x, room);
    }
}

// Beside high, with its 500, goal and news need 300 + 10 + 100 = 410. The 90 left over go to goal,
// which becomes 390, so that news ends level with high. Another 110 for more would not have
// fitted, so it begins a new row.
TEST(Layouts, StackWhatIsLowBesideWhatIsHigh) {
    TestApp app(TestApp::phoneOnItsSide);
    app.OpenText(R"(
page: anchors=top pivot=0.5,1
    PairedColumn spacing=20,10 stacks=true
    SizeFitter height=Preferred
    high: height=500
    goal: height=300
    news: height=100
    more: height=100
)");
    app.Step();
    const Rect high = app.Find("high")->Bounds(), goal = app.Find("goal")->Bounds(), news = app.Find("news")->Bounds();
    EXPECT_EQ(goal.max, Vec2(high.max.x + 20 + high.Size().x, high.max.y));
    EXPECT_EQ(goal.Size().y, 390) << "it has what the other one leaves";
    EXPECT_EQ(news.min, Vec2(goal.min.x, high.min.y));
    EXPECT_EQ(app.Find("more")->Bounds().max.y, high.min.y - 10) << "there was no room left";
}

// A row for each window: where the two parts of a page stand.
TEST(Layouts, HaveTwoColumnsOnWideScreens) {
    // Rectangles count from the lower left corner of the stage. On the phone the top padding of 80
    // puts the upper edge at 1920 - 80 = 1840; first takes 200, the spacing 30, and second runs
    // from 1610 down to 1210. With still=first the first part reaches down to the bottom padding
    // of 100, but in a window 300 high its minimum of 200 wins and it ends at 20.
    const struct {
        Vec2 window;
        const char* options;
        Rect first, second;
    } cases[] = {{TestApp::phone, "", {{36, 1640}, {1044, 1840}}, {{36, 1210}, {1044, 1610}}},
                 {TestApp::phone, "rightOneFirst=true", {{36, 1210}, {1044, 1410}}, {{36, 1440}, {1044, 1840}}},
                 {{3072, 1920}, "", {{36, 1640}, {1500, 1840}}, {{1572, 1440}, {3036, 1840}}},
                 {{3072, 1920}, "still=first", {{36, 100}, {1500, 1840}}, {{1572, 1440}, {3036, 1840}}},
                 {{2560, 300}, "still=first", {{36, 20}, {1244, 220}}, {{1316, -180}, {2524, 220}}},
                 {{2560, 1920}, "", {{36, 1640}, {1244, 1840}}, {{1316, 1440}, {2524, 1840}}},
                 {{2080, 1920}, "", {{36, 1640}, {2044, 1840}}, {{36, 1210}, {2044, 1610}}}};
    for (const auto& [window, options, first, second] : cases) {
        TestApp app(window);
        app.OpenText(std::string("page: anchors=fill\n"
                                 "    items: anchors=top pivot=0.5,1\n"
                                 "        TwoColumns padding=36,100,36,80 spacing=30 ") + options + "\n"
                     "        SizeFitter height=Preferred\n"
                     "        first: height=200 minimum=0,200\n"
                     "        second: height=400\n");
        app.Step();
        // Bounds are measured from the middle of the stage, so the corner is taken off to compare
        // with the table.
        const Vec2 corner = app.stage.Root().Bounds().min;
        const auto placeOf = [&](const char* name) {
            const Rect bounds = app.Find(name)->Bounds();
            return Rect{bounds.min - corner, bounds.max - corner};
        };
        EXPECT_EQ(placeOf("first"), first) << window.x << ' ' << options;
        EXPECT_EQ(placeOf("second"), second) << window.x << ' ' << options;
    }
}

// Two columns of 1368 with 72 between them and 132 at each side fill the 3072 units. The panel in
// the right one therefore starts at 132 + 1368 + 72 = 1572, and the tile grows from 1008 to the
// same width.
TEST(Layouts, EnlargeWhatIsMadeForAPhoneToTheWidthOfAColumn) {
    TestApp app(Vec2{3072, 1920});
    app.OpenText("page: anchors=fill\n"
                 "    panel: size=1008,500 position=0,-300\n"
                 "        FillColumn side=Right\n"
                 "    holder: anchors=BottomLeft pivot=0,0 size=1368,600 position=132,0\n"
                 "        GrowingRow\n"
                 "        tile: preferred=1008,300\n");
    app.Step();
    const Vec2 corner = app.stage.Root().Bounds().min;
    for (const auto& [name, left] : {std::pair("panel", 1572), {"tile", 132}}) {
        const Rect bounds = app.Find(name)->Bounds();
        EXPECT_NEAR(bounds.min.x - corner.x, left, 0.1f) << name;
        EXPECT_NEAR(bounds.Size().x, 1368, 0.1f) << name;
    }
}

// The padding takes 72 units. On 1440 that leaves 1368, and 1368 / 1008 = 1.357; on 1080 it leaves
// exactly 1008, so the tile keeps its size.
TEST(Layouts, EnlargeWhatIsMadeForAPhoneToTheWidthOfAnUprightTablet) {
    for (const auto& [canvas, scale] : {std::pair(Vec2{1080, 1920}, 1.0f), {Vec2{1440, 1920}, 1.357f}}) {
        TestApp app(canvas);
        app.OpenText("holder: anchors=fill\n"
                     "    GrowingRow padding=36,0\n"
                     "    tile: preferred=1008,300\n");
        app.Step();
        EXPECT_NEAR(app.Find("tile")->scale.x, scale, 0.001f);
        EXPECT_NEAR(app.Find("tile")->Bounds().Size().x, canvas.x - 72, 0.1f);
    }
}

TEST(Layouts, FollowAWindowThatBecomesWideAndBack) {
    TestApp app(TestApp::phone);
    app.OpenText("page: anchors=fill\n"
                 "    heading: size=590,120 | wide size=700,150 | roomy size=800 | low position=0,-90\n"
                 "    frame: anchors=top size=-80,110\n"
                 "        FillFrame\n"
                 "    panel: size=1008,500 position=0,-300\n"
                 "        FillColumn side=Left position=0,40\n"
                 "    large: anchors=fill\n"
                 "        LargerPage\n");
    const Ref<Node> heading = app.Find("heading"), frame = app.Find("frame"), panel = app.Find("panel");
    // One app goes through all the cases in this order. The first comes again as the third to show
    // that the roomy size of 800 is dropped, and the phone comes last to show that the plain
    // values return.
    const struct {
        Vec2 screen, size, position;
        float frame, column;
    } cases[] = {{{2560, 1440}, {700, 150}, {0, -90}, 2368, 1112},
                 {{3072, 1920}, {800, 800}, {0, 0}, 2880, 1368},
                 {{2560, 1440}, {700, 150}, {0, -90}, 2368, 1112},
                 {TestApp::phone, {590, 120}, {0, 0}, 1000, 1008}};
    for (const auto& [screen, size, position, frameWidth, column] : cases) {
        // Both are set alike, so that the canvas has as many units as the window has pixels.
        app.stage.screen.pixels = app.stage.screen.reference = screen;
        app.Step();
        EXPECT_EQ(heading->size, size) << screen.x;
        EXPECT_EQ(heading->position, position) << screen.x;
        EXPECT_NEAR(frame->Bounds().Size().x, frameWidth, 0.1f) << screen.x;
        EXPECT_NEAR(panel->Bounds().Size().x, column, 0.1f) << screen.x;
        EXPECT_NEAR(app.Find("large")->scale.x, screen == TestApp::phone ? 1 : 4 / 3.0f, 0.001f) << screen.x;
    }
    // FillColumn moved the panel on the wide screens; back on the phone it must stand where the
    // text put it.
    EXPECT_EQ(panel->position, Vec2(0, -300));
}

// The box is 300 wide once opened. A word of 100 must not shrink it, but one of 400 has to widen
// it.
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
    // The heights decide: 540 * 1920 / 1080 = 960. The widths, with their rounded 608, would give
    // about 959.
    EXPECT_EQ(ScreenScaleHelper({{0, 0}, {1080, 1920}}, {{0, 0}, {608, 1080}}).ScreenSizeToCanvas(540), 960);
}

TEST(Layouts, KeepBoxesAsLargeAsOnAPhone) {
    // A box of 3520 on the phone has 1920 - 160 = 1760 units, so it is shown at half its size. On
    // the phone on its side 600 grows by 1440 / 1080 to 800, but 1200 would become 1600 and is
    // held at 1280. The tablet stops at a scale of 1.25.
    static constexpr struct {
        Vec2 window;
        const char* height;
        float shown;
    } cases[] = {{TestApp::phone, "600", 600},
                 {TestApp::phone, "3520", 1760},
                 {TestApp::phoneOnItsSide, "600", 800},
                 {TestApp::phoneOnItsSide, "1200", 1280},
                 {TestApp::tablet, "600", 750}};
    for (const auto& [window, height, shown] : cases) {
        TestApp app(window);
        // The height is given twice because DeviceScale measures the preferred length, while the
        // bounds come from the size.
        app.OpenText(std::string("screen: anchors=fill\n    DeviceScale\n    box: size=100,") + height +
                     " preferred=100," + height);
        EXPECT_NEAR(app.Find("box")->Bounds().Size().y, shown, 0.1f) << height;
    }
}

TEST(Layouts, PutChildrenInTheOrderOfTheirRanks) {
    TestApp app;
    const Ref<Node> list = app.OpenText("list:\n    RankingHierarchy\n    A:\n    B:\n    C:");
    const Ref<RankingHierarchy> ranking = list->Get<RankingHierarchy>();
    // Sets one rank and returns the names of the children in their new order.
    const auto rank = [&](const char* child, int place) {
        ranking->SetRank(*list->Find(child), place);
        std::string order;
        for (const Ref<Node>& one : list->Children()) order += one->name;
        return order;
    };
    rank("A", 5);
    rank("B", 1);
    EXPECT_EQ(rank("C", 3), "BCA");
    // Giving the same rank again must not move anything.
    EXPECT_EQ(rank("C", 3), "BCA");
    // A now shares rank 1 with B and goes ahead of it.
    EXPECT_EQ(rank("A", 1), "ABC") << "before those that have the rank already";
}

// The view of 500 less a padding of 50 at each side leaves 400x400 for a picture of 200x100. Fit
// doubles it to a width of 400; Fill takes four times, 800, and so reaches beyond the view.
TEST(Layouts, FitPicturesIntoOtherRectangles) {
    for (const auto& [mode, width] : {std::pair("Fit", 400), {"Fill", 800}}) {
        TestApp app;
        app.OpenText(std::string("view: size=500\n    picture: size=200,100\n        Picture\n") +
                     "        FitToViewportEffect padding=50 mode=" + mode);
        const Bitmap picture = app.Picture();
        // Looks along the middle row of the 1080x1920 window. Testing two pixels inside and two
        // outside keeps clear of the edge itself.
        const auto isWhite = [&](int fromMiddle) { return picture.At(540 + fromMiddle, 960)[0] == 255; };
        EXPECT_TRUE(isWhite(width / 2 - 2)) << mode;
        EXPECT_FALSE(isWhite(width / 2 + 2)) << mode;
    }
}

// With a field of view of 90 degrees, half the visible height equals the depth, and the window of
// 200x100 makes half the width twice that. The sun at depth 10, 25 pixels below the top, is
// halfway from the middle to the edge, so y becomes 5. The tree at depth 2 goes to x = -4.
TEST(Layouts, PinThingsInAWorldAlongTheCamerasRays) {
    TestApp app({200, 100});
    app.OpenText("world: anchors=fill\n"
                 "    World\n"
                 "    PinTransformsToCameraEdges items=sun:Top:25,tree:Left:0,owl:Right:0\n"
                 "    eye:\n        WorldCamera fieldOfView=90\n"
                 "    sun: place=3,0,10\n    tree: place=0,1,2\n    owl: place=0,0,-5\n");
    app.Step();
    const auto gap = [&](const char* name, Vec3 place) { return (app.Find(name)->StagePosition() - place).Length(); };
    EXPECT_LT(gap("sun", {3, 5, 10}), 0.01f);
    EXPECT_LT(gap("tree", {-4, 1, 2}), 0.01f);
    EXPECT_EQ(gap("owl", {0, 0, -5}), 0) << "it is behind the camera";
}

// Here there is no World, so the edges are those of the flat canvas: 40 below the top is 960 - 40
// = 920, and the left edge is at -540. The other coordinate of each item stays as it was.
TEST(Layouts, PlaceThingsAlongEdgesAndCurves) {
    TestApp app;
    app.OpenText("scene: anchors=fill\n"
                 "    PinTransformsToCameraEdges items=sun:Top:40,tree:Left:0\n"
                 "    Spline3DLayout layoutElements=one,two,three p0=from p1=bend p2=to\n"
                 "    sun: position=30,0\n    tree: position=0,70\n"
                 "    one:\n    two:\n    three:\n"
                 "    from: position=-100,0\n    bend: position=0,200\n    to: position=100,0\n");
    app.Step();
    const auto place = [&](const char* name) { return app.Find(name)->StagePosition().Flat(); };
    EXPECT_EQ(place("sun"), Vec2(30, 920));
    EXPECT_EQ(place("tree"), Vec2(-540, 70));
    app.Find("scene")->Get<Spline3DLayout>()->UpdateLayout();
    EXPECT_EQ(place("one"), Vec2(-100, 0));
    // Halfway along the curve the ends count a quarter each and the bend a half, so y is 200 / 2 =
    // 100. The bend itself is not touched.
    EXPECT_EQ(place("two"), Vec2(0, 100));
    EXPECT_EQ(place("three"), Vec2(100, 0));
}

TEST(Layouts, SpacersCloseAndBounceBack) {
    TestApp app;
    app.OpenText("stack:\n    gap:\n        StackStaggerBubble\n"
                 "    spring: minimum=-1,200\n        StackStaggerBubbleBounce");
    const Ref<Node> gap = app.Find("gap"), spring = app.Find("spring");
    gap->Get<App::UI::StackStaggerBubble>()->SetHeightOverSeconds(1920, 0, 0.1f);
    spring->Get<App::UI::StackStaggerBubbleBounce>()->ShrinkAndBack();
    // Three steps are half of the 0.1 seconds, so the gap has closed from 1920 to 960. The spring
    // is caught at half its height.
    app.Step(3);
    EXPECT_NEAR(gap->minimum.y, 960, 1);
    EXPECT_NEAR(spring->minimum.y, 100, 1);
    // By now both have ended: the gap stays closed, while the spring is back at the minimum it had
    // in the text.
    app.Step(12);
    EXPECT_EQ(gap->minimum.y, 0);
    EXPECT_EQ(spring->minimum.y, 200);
}

}  // namespace
}  // namespace Kelmo
