#include "home/widgets/hint_q.h"
#include "home/widgets/info_widget.h"
#include "home/widgets/monster_feeder_widget.h"
#include "home/widgets/parent_nudge_bubble.h"
#include "navigation/screen_stack_signals.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class RouteEar : public Object {
    DESCRIBED
public:
    void OnLoad(const Ref<Route>& route) { opened += route->route->href_type + " "; }
    std::string opened;
};
DESCRIBE(RouteEar, on<&T::OnLoad>(ScreenStackSignals::cmd_LoadScreen))

Ref<RouteModel> RouteTo(const char* page) {
    const auto route = Make<RouteModel>();
    route->href_type = page;
    return route;
}

struct HomeWidgetsTest : testing::Test {
    HomeWidgetsTest() {
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "ContentNavigation");
        app.bus->Register(*ear);
    }
    void Pass(float seconds) { app.Step(static_cast<int>(seconds * 60)); }

    TestApp app;
    const Ref<RouteEar> ear = Make<RouteEar>();
};

TEST_F(HomeWidgetsTest, KelmoPointsAtTheLibraryOnceWhenNothingHappens) {
    const Ref<Node> screen = app.OpenText("screen: anchors=fill\n    tab: size=100\n        Picture\n    hint: hint_q");
    const Ref<HintQ> hint = screen->GetBelow<HintQ>();
    const Ref<Node> tab = app.Find("tab");
    hint->ApplyModel(*tab);
    Pass(9);
    EXPECT_LT(app.Find("body")->position.y, 0) << "until then, he is behind the tabs";
    app.Press("tab");
    Pass(5);
    app.Release();
    Pass(9);
    EXPECT_FALSE(hint->HintQActive()) << "a finger begins the wait anew";
    Pass(2);
    EXPECT_TRUE(hint->HintQActive());
    Pass(1);
    EXPECT_GT(tab->position.y, 0) << "the tab bounces";
    Pass(1);
    EXPECT_TRUE(app.Sees("bubble.words"));

    app.Tap("clickThrough");
    EXPECT_EQ(tab->position.y, 0);
    Pass(3);
    EXPECT_FALSE(hint->node->IsActive());
    hint->node->SetActive(true);
    Pass(12);
    EXPECT_FALSE(hint->HintQActive()) << "it has been seen";
}

TEST_F(HomeWidgetsTest, SomethingElseSendsKelmoAwayAtOnce) {
    const Ref<Node> screen = app.OpenText("screen: anchors=fill\n    tab: size=100\n        Picture\n    hint: hint_q");
    screen->GetBelow<HintQ>()->ApplyModel(*app.Find("tab"));
    Pass(11);
    app.bus->Publish("cmd://themed-home/cancel-hint-Q");
    EXPECT_FALSE(app.Sees("hint"));
}

TEST_F(HomeWidgetsTest, WordsOfTheServerGoWithTheirChild) {
    const Ref<InfoWidgetModel> info = app.graph.Get<InfoWidgetModel>();
    info->title = "Holidays!";
    info->ranking = 3;
    app.OpenText("screen:\n    info: info_widget");
    EXPECT_EQ(app.Find("info.title")->Get<Text>()->text, "Holidays!");
    app.bus->Publish("cmd://user/logout");
    EXPECT_EQ(info->ranking, 0);
}

TEST_F(HomeWidgetsTest, WaysOutOfTheHome) {
    const Ref<Node> screen = app.OpenText(
        "screen: size=1000\n    Column\n    nudge: parent_nudge_bubble\n    monsters: monster_feeder_widget");
    const auto nudge = screen->GetBelow<ParentNudgeBubble>();
    nudge->ApplyModel({RouteTo("Goals")});
    app.Step();
    app.Tap("report");  // leads nowhere yet
    nudge->ApplyModel({RouteTo("Goals"), RouteTo("Report")});
    screen->GetBelow<MonsterFeederWidget>()->ApplyModel(RouteTo("Monsters"));
    app.Step();
    for (const char* way : {"goal", "report", "monsters"}) {
        app.Tap(way);
        Pass(1);
    }
    EXPECT_EQ(ear->opened, "Goals Report Monsters ");
}

}  // namespace
}  // namespace Kelmo
