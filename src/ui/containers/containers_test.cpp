/*
 * Checks how containers size their content and how a switcher swaps routed screens. The size tests
 * open a scene written as text and read the rectangles that result. The switcher tests share a
 * fixture: screens arrive during app.Step(), and the callbacks noted in told are compared with the
 * titles from Shown(). Applying twice without a step between catches the switcher while a screen
 * is still being made.
 */
#include "engine/canvas/layout.h"
#include "navigation/screen_router.h"
#include "net/data/data_spec.h"
#include "testing/online_app.h"
#include "ui/containers/content_container.h"
#include "ui/containers/layout_element_aspect_ratio.h"
#include "ui/containers/route_switcher.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Steps are tried from the widest down: on 1920, 2040 does not fit and 1440 does. With
// expandUntilTargetSize, an allowed step that is too wide gives the canvas itself, so 1200 stays
// 1200. Without flags the width is 1080, even on a canvas of 1000.
TEST(ContentContainerTest, TakesTheWidestStepThatFits) {
    const struct {
        float canvas;
        const char* flags;
        float width;
    } cases[] = {{1920, "isLarge=true", 1440},
                 {1920, "isLarge=true isExtraLarge=true", 1440},
                 {1920, "isExtraLarge=true expandUntilTargetSize=true", 1920},
                 {1200, "isMaxTabletSize=true isLarge=true expandUntilTargetSize=true", 1200},
                 {2600, "isMaxTabletSize=true", 2559},
                 {1920, "isFrame=true", 1920},
                 {2560, "isFrame=true", 2368},
                 {4480, "isFrame=true", 2880},
                 {1000, "", 1080}};
    for (const auto& [canvas, flags, width] : cases) {
        TestApp app({canvas, 1920});
        const Ref<Node> content = app.OpenText(std::string("content: size=300,500\n    ContentContainer ") + flags);
        EXPECT_EQ(content->rect.Size(), Vec2(width, 500)) << canvas << ' ' << flags;
    }
}

TEST(ContentContainerTest, FollowsTheCanvas) {
    TestApp app(TestApp::phone);
    const Ref<Node> content = app.OpenText("content: size=300,500\n    ContentContainer isLarge=true");
    app.stage.screen.pixels = app.stage.screen.reference = {1920, 1920};
    app.Step();
    EXPECT_EQ(content->rect.Size().x, 1440);
}

// As a tab's page does, which is made before it stands among the others. Its own height stays the same, so that nothing
// else tells it.
TEST(ContentContainerTest, FollowsThePagesAroundItThatGrow) {
    // The header has one growing page above it, the part has two, one inside the other, so the
    // container has to listen to both.
    for (const char* place : {"header", "part"}) {
        TestApp app({1920, 1920});
        const Ref<Node> page = app.OpenText("page: anchors=fill\n"
                                            "    LargerWhenUpright\n"
                                            "    header: anchors=top size=0,200\n"
                                            "    tab: anchors=fill size=0,-900\n"
                                            "        lowPage: anchors=fill\n"
                                            "            LargerWhenUpright\n"
                                            "            part: anchors=top size=0,200\n");
        // Switched on after SetParent, so that OnStarted finds the pages around its final place.
        const Ref<Node> content =
            app.OpenText("content: anchors=0.5,0,0.5,1 size=1080,0 active=false\n    ContentContainer isFrame=true");
        content->SetParent(*page->Find(place));
        content->SetActive(true);
        for (const float height : {1920, 3072, 1920}) {
            app.stage.screen.pixels = app.stage.screen.reference = {1920, height};
            app.Step(2);
            // The container divides its width by the scale of the page, so what has to be 1920 is
            // the width on the stage, not that of its own rectangle.
            EXPECT_NEAR(content->Bounds().Size().x, 1920, 0.1f) << place << " at " << height;
        }
    }
}

TEST(ContentContainerTest, FillsTheScreenUnlessThatLiesOnItsSide) {
    const std::string text = "content: size=300,500\n    ContentContainerLandscape isLarge=true";
    TestApp upright(TestApp::phone);
    EXPECT_EQ(upright.OpenText(text)->rect.Size(), Vec2(1080, 1920));
    TestApp lying(TestApp::phoneOnItsSide);
    EXPECT_EQ(lying.OpenText(text)->rect.Size().x, 1440);
}

// The leading side is cut to a whole number first: 301 / 0.75 is 401.33, and 400 / 2 is 200.
TEST(LayoutElementAspectRatioTest, OneSideFollowsTheOther) {
    TestApp app;
    app.OpenText("row: size=1000,301.7\n"
                 "    Row expand=0,1\n"
                 "    wide:\n"
                 "        LayoutElementAspectRatio AspectRatio=0.75 HeightControlsWidth=true\n");
    EXPECT_NEAR(app.Find("wide")->rect.Size().x, 401.33f, 0.01f);
    app.OpenText("column: size=400.5,1000\n"
                 "    Column expand=1,0\n"
                 "    high:\n"
                 "        LayoutElementAspectRatio AspectRatio=2 UpdateMinInsteadOfPreferred=true\n");
    EXPECT_EQ(app.Find("high")->rect.Size().y, 200);
}

// ---- screens inside a screen ----

class Tab : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("Tab"); }
    std::string title;
};
DESCRIBE(Tab, json<&T::title>(), tells<&T::ProvideSpec>())

class TabScreen : public RouteScreen {
    DESCRIBED
public:
    // Tells a kept screen from one made anew. Being static it outlives a test, hence the reset in
    // the fixture.
    static inline int made = 0;
    TabScreen() { ++made; }
    void ApplyModel(const Ref<Tab>& tab) { title = tab->title; }
    std::string title;
};
DESCRIBE(TabScreen, applies<&T::ApplyModel>())

struct RouteSwitcherTest : testing::Test {
    // The template, the map from the type to it and the router have to be there before the
    // switcher is opened, which has its router injected.
    RouteSwitcherTest() {
        TabScreen::made = 0;
        app.templates.Add("tab", "tab: anchors=fill\n    TabScreen");
        app.assets.Add("screens", R"({"class": "ComponentRefMapper", "components": {"Tab": "tab"}})");
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        app.graph.Provide(app.Open("navigation")->Get<Router>());
        const char* const home = "home: anchors=fill\n    RouteSwitcher container=tabs\n    tabs: anchors=fill";
        switcher = app.OpenText(home)->Get<RouteSwitcher>();
    }
    // Routes share one type by default, so it is the key that keeps their entries in the switcher
    // apart.
    void Apply(const std::string& key, const std::string& title, const std::string& type = "Tab") {
        const auto route = Make<Route>(type);
        const auto tab = Make<Tab>();
        tab->title = title;
        route->model = tab;
        route->variationKey = key;
        switcher->ApplyRoute(route, [=, this] { told += title + " "; }, [=, this] { told += "no " + title + " "; });
    }
    std::string Shown() {
        std::string shown;
        for (const Ref<TabScreen>& tab : switcher->node->GetAllBelow<TabScreen>()) shown += tab->title + " ";
        return shown;
    }

    OnlineApp app;
    Ref<RouteSwitcher> switcher;
    std::string told;
};

// Here the content comes later than the screen. The callback notes what Shown() finds, so the
// title must have been applied before the call.
TEST_F(RouteSwitcherTest, TellsOfAScreenOnceItHasItsContent) {
    app.LogIn();
    app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200,
                           .body = R"({"type": "Tab", "title": "from afar"})"});
    switcher->ApplyRoute(Make<Route>("Tab", "/v3/tab"), [this] { told += Shown(); });
    app.Step();
    EXPECT_NE(switcher->node->GetBelow<TabScreen>(), nullptr);
    EXPECT_EQ(told, "");
    app.Until([this] { return !told.empty(); }, 60);
    EXPECT_EQ(told, "from afar ");
}

TEST_F(RouteSwitcherTest, KeepsWhatItHasShown) {
    Apply("shop", "shop");
    app.Step();
    Apply("home", "home");
    app.Step();
    EXPECT_EQ(Shown(), "home ");
    // No step is needed: the hidden screen for this key is still there and gets its new model
    // within the call.
    Apply("shop", "new shop");
    EXPECT_EQ(Shown(), "new shop ");
    Apply("shop", "newer shop");
    EXPECT_EQ(Shown(), "newer shop ");
    EXPECT_EQ(told, "shop home new shop newer shop ");
    EXPECT_EQ(TabScreen::made, 2);

    // The shop is current and stays; home goes, so applying it again makes a third screen.
    switcher->UnloadCachedRoutes();
    Apply("home", "home");
    app.Step();
    EXPECT_EQ(TabScreen::made, 3);
    switcher->HideCurrentRoute();
    switcher->ReloadCurrentRoute();
    EXPECT_EQ(Shown(), "");
}

// When home arrives, the shop is current again, so home is unloaded and its callbacks are dropped.
TEST_F(RouteSwitcherTest, ForgetsAScreenThatComesTooLate) {
    Apply("shop", "shop");
    app.Step();
    Apply("home", "home");
    Apply("shop", "shop");
    app.Step(2);
    EXPECT_EQ(Shown(), "shop ");
    EXPECT_EQ(told, "shop shop ");
    EXPECT_EQ(app.stage.Root().GetAllBelow<TabScreen>(false).size(), 1u);
}

// The third call replaces the route and callbacks of the shop's entry. The screen begun for the
// first call is then refreshed with the later model, and the first title is not told.
TEST_F(RouteSwitcherTest, TwoRequestsForOneScreenBeforeItIsThere) {
    Apply("shop", "shop");
    Apply("home", "home");
    Apply("shop", "better shop");
    app.Step(2);
    EXPECT_EQ(Shown(), "better shop ");
    EXPECT_EQ(told, "better shop ");
}

// Unloading leaves an entry whose screen is still being made, so the second Apply joins that load
// with its own model and callbacks.
TEST_F(RouteSwitcherTest, StartsAnewBeforeTheFirstScreenIsThere) {
    Apply("home", "home");
    switcher->UnloadRoute(*switcher->CurrentRoute());
    switcher->HideCurrentRoute();
    Apply("home", "new home");
    app.Step(2);
    EXPECT_EQ(Shown(), "new home ");
    EXPECT_EQ(told, "new home ");
}

// The failure is told within ApplyRoute itself, without a step.
TEST_F(RouteSwitcherTest, TellsWhenThereIsNoSuchScreen) {
    Apply("x", "lost", "Nowhere");
    EXPECT_EQ(told, "no lost ");
    EXPECT_EQ(switcher->CurrentRoute(), nullptr);
}

// One screen is shown and another on its way. Should the second still arrive, the callback in Load
// finds the switcher gone and unloads it.
TEST_F(RouteSwitcherTest, TakesItsScreensAlong) {
    Apply("shop", "shop");
    app.Step();
    Apply("home", "home");
    switcher->node->Destroy();
    app.Step(3);
    EXPECT_TRUE(app.stage.Root().GetAllBelow<TabScreen>(false).empty());
}

}  // namespace
}  // namespace Kelmo
