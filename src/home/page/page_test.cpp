#include "core/signals/content_signals.h"
#include "home/page/home_tab_screens.h"
#include "home/widgets/guest_play_model.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct HomePageTest : testing::Test {
    HomePageTest() {
        app.LogIn();
        app.graph.Provide<IImageDownloader>(cache, "ContentNavigation");
        app.graph.Provide<IImageDownloader>(cache, "AvatarCache");
        app.graph.Provide<IAudioDownloader>(cache, "ContentNavigation");
        app.data->GET<StudentHomeModelV3>(Make<GETRequest>("/v3/home"), [this](const auto& loaded) { home = loaded; });
        app.Until([this] { return bool(home); }, 60);
        page = app.Open("student_home_tab");
    }
    void Show() {
        page->Get<StudentHomeTabScreen>()->ApplyModel(home);
        app.Step(60);
    }

    OnlineApp app;
    const Ref<TestCache> cache = Make<TestCache>();
    Ref<StudentHomeModelV3> home;
    Ref<Node> page;
};

TEST_F(HomePageTest, MarksWhatHasBeenFinishedMeanwhile) {
    Show();
    EXPECT_TRUE(app.Sees("featured"));
    page->SetActive(false);
    const auto finished = Make<ContentNavigationModel>();
    finished->title = "Sums";
    finished->is_completed = true;
    app.graph.Get<ContentRootModel>()->subjects = {finished, finished};
    page->SetActive(true);
    app.Step(2);
    EXPECT_TRUE(app.Sees("Sums.done"));
}

TEST_F(HomePageTest, HasNoTipsWhereTheServerGivesNone) {
    home->featured_trainers = nullptr;
    Show();
    EXPECT_FALSE(app.Sees("featured"));
    EXPECT_TRUE(app.Sees("subjects"));
}

class BrokenTips : public Object {
    DESCRIBED
public:
    bool isBroken = false;

private:
    void Show() {
        if (isBroken) throw std::runtime_error("no tips");
    }
};
DESCRIBE(BrokenTips, on<&T::Show>(ContentSignals::model_content_root_featured_trainers))

TEST_F(HomePageTest, OneWidgetThatFailsLeavesTheOthersToTheChild) {
    const auto broken = Make<BrokenTips>();
    app.bus->Register(*broken);
    broken->isBroken = true;
    Show();
    EXPECT_NE(app.TakeErrors().find("no tips"), std::string::npos);
    EXPECT_TRUE(app.Sees("subjects") && app.Sees("goal_tile"));
}

TEST_F(HomePageTest, HasGamesAndWordsForParentsOnlyForSomeChildren) {
    const auto game = Make<RouteModel>();
    game->href_type = "MonsterFeederLearningGameMissionNode";
    home->learning_games = {game};
    app.graph.Get<GuestPlayModel>()->parent_banner = {game, game};
    for (const bool isGuest : {false, true}) {
        const Ref<BaseUser> user = Make<ChildUser>();
        user->is_guest_account = isGuest;
        user->engagement_challenge = isGuest ? "" : BaseUser::ENGAGAEMENT_CONTROL;
        app.bus->Publish("model://current/user/changed", user);
        Show();
        EXPECT_EQ(app.Sees("monster_feeder_widget"), isGuest);
        EXPECT_EQ(app.Sees("parent_nudge_bubble"), isGuest);
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
