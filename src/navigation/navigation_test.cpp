#include "navigation/screen_route_proxy.h"
#include "navigation/screen_stack_signals.h"
#include "net/data/data_spec.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Leaflet : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("Leaflet"); }
    std::string title;
};
DESCRIBE(Leaflet, json<&T::title>(), tells<&T::ProvideSpec>())

class LeafletScreen : public RouteScreen, public IRefresh, public IScreenBack, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<Leaflet>& leaflet) {
        if (leaflet->title == "torn") throw std::runtime_error("cannot be read");
        title = leaflet->title;
    }
    void PreloadModel(const Ref<Leaflet>& leaflet) { preloaded = leaflet ? leaflet->title : "nothing"; }
    void Refresh() override { ++refreshed; }
    void OnAppResume() override { ++resumed; }
    bool IsBackDisabled() const override { return title == "locked"; }

    std::string title, preloaded, heard;
    int refreshed = 0, resumed = 0;

private:
    void OnDisabled() override { bus->Publish("cmd://leaflet/closed", title); }
    void Hear(const std::string& closed) { heard += closed + " "; }
};
DESCRIBE(LeafletScreen, applies<&T::ApplyModel>(), applies<&T::PreloadModel>(), on<&T::Hear>("cmd://leaflet/closed"))

class LeafletModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<Leaflet>&) {}
};
DESCRIBE(LeafletModal, applies<&T::ApplyModel>())

struct NavigationTest : testing::Test {
    NavigationTest() {
        app.templates.Add("leaflet", R"(
leaflet: anchors=fill
    LeafletScreen
    content: anchors=fill
        Drift
        Picture)");
        app.templates.Add("leaflet_modal", "leaflet_modal: anchors=fill\n    LeafletModal");
        app.assets.Add("screens", R"({"class": "ComponentRefMapper", "components": {
            "Leaflet": "leaflet", "Leafletmodal": "leaflet_modal"}})");
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        router = app.Open("navigation")->Get<ScreenRouter>();
    }

    static Ref<Route> To(const std::string& title, const std::string& key = {}) {
        const auto route = Make<Route>("Leaflet", "", key);
        const auto leaflet = Make<Leaflet>();
        leaflet->title = title;
        route->model = leaflet;
        route->variationKey = title;
        return route;
    }
    Ref<Route> Go(const Ref<Route>& route, std::string_view command = ScreenStackSignals::cmd_LoadScreen) {
        app.bus->Publish(command, route);
        app.Step(3);
        return route;
    }
    // The titles of the screens that can be seen, the lowest first.
    std::string Seen() {
        std::string seen;
        for (const Ref<LeafletScreen>& screen : app.stage.Root().GetAllBelow<LeafletScreen>())
            seen += screen->title + " ";
        for (const auto& modal : app.stage.Root().GetAllBelow<LeafletModal>()) seen += modal ? "modal " : "";
        return seen;
    }
    // How far from its place the page is drawn, in pixels to the right.
    float Shift() {
        Painter painter;
        painter.Begin(app.stage.screen);
        app.stage.Draw(painter);
        return std::ranges::min(painter.frame.points, {}, [](const auto& point) { return point.pixel.x; }).pixel.x;
    }
    Ref<LeafletScreen> Top() { return app.stage.Root().GetAllBelow<LeafletScreen>().back(); }

    OnlineApp app;
    Ref<ScreenRouter> router;
};

TEST_F(NavigationTest, AFullScreenHidesWhatIsBelowAndBackShowsItAgain) {
    Go(To("one"));
    Go(To("overlay", "modal"));
    EXPECT_EQ(Seen(), "one modal ");
    Go(To("two"));
    EXPECT_EQ(Seen(), "two ");
    EXPECT_FALSE(app.Sees("world"));

    app.bus->Publish(ScreenStackSignals::cmd_Back);
    EXPECT_EQ(Seen(), "one modal ");
    EXPECT_EQ(Top()->refreshed, 1);
    app.Type(Key::Back);
    EXPECT_EQ(Seen(), "one ");
    EXPECT_EQ(Top()->refreshed, 1) << "an overlay changes nothing below it";
    app.Type(Key::Back);
    EXPECT_EQ(Seen(), "");
    EXPECT_TRUE(app.Sees("world")) << "between two screens, too, there is something to see";
    app.Type(Key::Back);
}

TEST_F(NavigationTest, PagesDriftInAndTakeTouchesAtOnce) {
    app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, To("one"));
    app.Until([&] { return Seen() == "one "; }, 10);
    app.Step();
    EXPECT_GT(Shift(), 50);
    EXPECT_EQ(app.stage.TopmostAt({-539, 0})->name, "content");
    app.Step(12);
    EXPECT_EQ(Shift(), 0);

    Go(To("overlay", "modal"));
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    EXPECT_EQ(Shift(), 0) << "it was in sight all the time";
    Go(To("two"));
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    EXPECT_LT(Shift(), -50);
    app.stage.pointers.Press(0, {});
    app.Step();
    EXPECT_EQ(Shift(), 0) << "a touch ends it";
}

TEST_F(NavigationTest, WhatAScreenSaysWhileItLeavesIsHeardByTheOneThatTakesOver) {
    Go(To("one"));
    Go(To("two"));
    EXPECT_EQ(Top()->heard, "one ");
    app.Type(Key::Back);
    EXPECT_EQ(Top()->heard, "one two ");
}

TEST_F(NavigationTest, WhatComesAfterAScreenThatStaysOnTopOpensBelowIt) {
    Go(To("one"));
    const Ref<Route> question = To("question", "modal");
    question->staysOnTop = true;
    Go(question);
    Go(To("two"));
    EXPECT_EQ(Seen(), "two modal ");
    app.Type(Key::Back);
    EXPECT_EQ(Seen(), "two ");
    app.Type(Key::Back);
    EXPECT_EQ(Seen(), "one ");
}

TEST_F(NavigationTest, OneInstanceForEachRoute) {
    app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, To("one"));
    Go(To("one"));
    Go(To("one"));
    EXPECT_EQ(Seen(), "one ");

    const Ref<Route> again = To("one");
    dynamic_cast<Leaflet&>(*again->model).title = "changed";
    again->reapply_model = true;
    Go(again);
    EXPECT_EQ(Seen(), "changed ");
    router->Pop(false);
    EXPECT_EQ(router->CurrentRoute(), nullptr) << "it was shown once";
}

TEST_F(NavigationTest, ModelsComeWithTheRouteOrFromTheServer) {
    app.LogIn();
    app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200,
                           .body = R"({"type": "Leaflet", "title": "from afar"})"});
    const Ref<Route> route = To("at hand");
    route->route->href = "/v3/leaflet";
    Go(route);
    EXPECT_EQ(Top()->preloaded, "at hand");
    EXPECT_EQ(Top()->title, "from afar");

    Go(To("torn"));
    EXPECT_EQ(Top()->title, "") << "the screen failed, the app did not";
    EXPECT_EQ(app.TakeErrors(), "cannot be read\n");
    Go(Make<Route>("Nowhere"));
    EXPECT_EQ(router->CurrentRoute()->variationKey, "torn");
}

TEST_F(NavigationTest, WaysBack) {
    for (const char* title : {"one", "two", "three", "locked"}) Go(To(title));
    app.Type(Key::Back);
    EXPECT_EQ(Seen(), "locked ") << "this screen forbids it";
    router->ForcePopScreen();
    EXPECT_EQ(Seen(), "three ");

    Go(To("instead"), ScreenStackSignals::cmd_ReplaceScreen);
    EXPECT_EQ(Seen(), "instead ");
    app.bus->Publish(ScreenStackSignals::cmd_BackTo, std::string("Elsewhere"));
    EXPECT_EQ(Seen(), "one ") << "the last one stays";

    const Ref<Route> fresh = To("fresh");
    fresh->clear_stack = true;
    Go(fresh);
    EXPECT_EQ(Seen(), "fresh ");
    router->Pop(false);
    EXPECT_EQ(router->CurrentRoute(), nullptr);
}

TEST_F(NavigationTest, SeveralRoutesEndTheirTransactionEvenWhenOneIsMissing) {
    const Ref<ScreenHUD> hud = app.graph.Get<ScreenHUD>();
    const auto routes = Make<Routes>();
    routes->routes = {To("one"), To("two"), Make<Route>("Nowhere")};
    app.bus->Publish(ScreenStackSignals::cmd_LoadScreens, routes);
    EXPECT_TRUE(hud->IsInTransaction());
    app.Step(10);
    EXPECT_FALSE(hud->IsInTransaction());
    EXPECT_EQ(Seen(), "two ");
}

TEST_F(NavigationTest, TellsTheTopScreenThatTheAppIsBack) {
    Go(To("one"));
    app.stage.PauseApp(true);
    EXPECT_EQ(Top()->resumed, 0);
    app.stage.PauseApp(false);
    EXPECT_EQ(Top()->resumed, 1);
}

TEST(RouteTest, IsKnownByItsHash) {
    const auto route = Make<Route>("Home", "/x", "profile");
    EXPECT_EQ(route->RouteHash(), "Homeprofile/x");
    EXPECT_EQ(route->RouteTemplateAddress(), "Homeprofile");
}

}  // namespace
}  // namespace Kelmo
