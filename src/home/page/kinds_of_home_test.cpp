// The homes and what stands on them, in the whole app and with the real server.
#include "core/builders/list_builder.h"
#include "core/bus.h"
#include "core/signals/home_signals.h"
#include "engine/database/preferences.h"
#include "home/banners/banners_model.h"
#include "home/content/home_models.h"
#include "home/content/home_widgets.h"
#include "home/goals/weekend_bonus.h"
#include "home/search/search_texts.h"
#include "home/shell/student_tabs_model.h"
#include "home/themes/home_themes_gradient.h"
#include "testing/online_app.h"
#include "testing/sightseer.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {

TEST(KindsOfHomeTest, AGoalThatIsReachedIsClaimedAndBannersAreCounted) {
    Outside outside;
    Sightseer sem(outside, {"nl", "sem", "raket"});
    sem.LogIn();
    sem.Step(60);
    sem.Look("plain_home");
    sem.ScrollTo("goal_progress");
    sem.Look("goal");
    sem.ScrollTo("weekend_bonus_widget");
    sem.Look("weekend");
    const auto bonus = sem.Get<WeekendBonusModel>();
    bonus->questions_left = 1;
    sem.Find("weekend_bonus_widget")->Get<WeekendBonusWidget>()->ApplyModel(bonus);
    EXPECT_EQ(sem.Find("progressTitleLabel")->Get<Text>()->text, "Speel nog <size=130%>1</size> vraag");
    sem.ScrollTo("bottomBanner");
    EXPECT_NE(sem.Get<Preferences>()->Text(BannersModel::LastTimeKey), "") << "the first view is told at once";
    EXPECT_NE(sem.Get<Preferences>()->Text(BannersModel::CachedEventsKey).find("banner_id"), std::string::npos);

    const int week = sem.Get<GoalModel>()->goal->id;
    sem.ChangeOnServer(FormatText("INSERT INTO goal_reached SELECT id, {0}, 75 FROM account", week));
    sem.Get<Bus>()->Publish("cmd://home/Goal");
    sem.Until([&] { return sem.Sees("goal_reached"); }, 300);
    sem.Step(5);
    sem.ScrollTo("goal_reached");
    sem.Look("goal_reached");
    const std::string subject = sem.Get<GoalModel>()->goal->subject_name;
    sem.backend.Step(std::chrono::days(2));  // a new week has just begun
    sem.Open("collectBtn", "goal_modal");
    EXPECT_EQ(sem.Coins(), 75);
    EXPECT_TRUE(sem.Find("goal_modal.name")->Get<Text>()->text.starts_with(subject)) << "which was reached";
}

TEST(KindsOfHomeTest, ViewsOfBannersWaitForTheNetworkWithoutADialog) {
    OnlineApp app;
    app.LogIn();
    const auto banners = app.graph.Get<BannersModel>();
    banners->banner_events = Make<BannerEvents>();
    banners->banner_events->href = "/v3/banners/events";
    const auto view = [&](int id) {
        const auto banner = Make<BannerTileModel>();
        banner->id = id;
        app.bus->Publish(SignalsBanner::cmd_Viewed, banner);
    };
    app.network->gone = true;
    view(1);
    app.Step(3000);  // longer than it is tried
    EXPECT_TRUE(app.hud->errors.empty()) << "the child may be in a game by now";

    app.network->gone = false;
    view(2);
    app.Until([&] { return !app.graph.Get<Preferences>()->Text(BannersModel::LastTimeKey).empty(); }, 300);
}

TEST(KindsOfHomeTest, AHomeThatLiesOpenOverMidnightGetsTheGoalOfTheNewWeek) {
    using namespace std::chrono_literals;
    for (const bool isAsleep : {false, true}) {
        Outside outside;
        outside.backend.StepTo(6, 23, "");
        Sightseer sem(outside, {"nl", "sem", "raket"});
        sem.LogIn();
        const int lastWeek = sem.Get<GoalModel>()->goal->id;
        sem.ChangeOnServer(FormatText("INSERT INTO goal_reached SELECT id, {0}, 75 FROM account", lastWeek));
        if (isAsleep) sem.stage.PauseApp(true);
        sem.backend.Step(2h);
        if (isAsleep) sem.stage.PauseApp(false);
        sem.Until([&] { return sem.Get<GoalModel>()->goal->id == lastWeek + 1; }, (isAsleep ? 5 : 65) * sem.frameRate);
        sem.Until([&] { return sem.Sees("weekGoal"); }, 300);
        EXPECT_EQ(sem.Coins(), 75) << "those of last week are not lost";
    }
}

TEST(KindsOfHomeTest, ThemesTakeThePlaceOfPlaceholdersAndTheLibraryHasTheSubjects) {
    for (const bool hasTablet : {false, true}) {
        Outside outside;
        Sightseer finja(outside, {"de", "finja", "teich", hasTablet});
        finja.LogIn();
        finja.Until([&] { return finja.Sees("themed_goal"); }, 900);
        finja.Step(180);
        finja.Look("themed_home");
        finja.Go("head.gems", "tooltip.bubble");
        finja.Step(60);
        finja.Look("gems");
        const Rect bubble = finja.Find("tooltip.bubble")->Bounds(), arrow = finja.Find("tooltip.arrow")->Bounds();
        EXPECT_TRUE(bubble.min.x < arrow.min.x && arrow.max.x < bubble.max.x) << "it points out of its bubble";
        finja.Tap("tooltip.veil");
        finja.Until([&] { return !finja.Sees("tooltip"); }, 60);
        const Ref<Node> row = finja.Find("home_theme.missions");
        EXPECT_EQ(row->Get<ListBuilder>()->Ensured, hasTablet ? 3u : 2u);
        finja.Tap(*row->Children().front());
        finja.Until([&] { return finja.Sees("missions_list_screen"); }, 300);
        finja.GoHome();
        finja.Open("footer.library", "library_tab");
        EXPECT_FALSE(finja.Sees("library_tab.weekGoal"));
        finja.Open("footer.shop", "avatar_shop_grid", "six_tabs");
    }
}

TEST(KindsOfHomeTest, TheGoalComesFirstUntilTheChildSkipsIt) {
    Outside outside;
    outside.backend.StepTo(2, 15, "");
    Sightseer lieke(outside, {"nl", "lieke", "vlieger"});
    lieke.LogIn();
    lieke.Step(60);
    lieke.Look("mandatory_home");
    EXPECT_FALSE(lieke.Sees("playSomethingElseButton"));
    EXPECT_TRUE(lieke.Sees("contentContainer.Muziek")) << "any subject counts for this week's goal";
    lieke.ScrollTo("skipButton");
    lieke.Open("skipButton", "student_home_tab");
    EXPECT_FALSE(lieke.Get<StudentTabsModel>()->HasTab("library"));
}

TEST(KindsOfHomeTest, WhoHasPlayedEnoughForTheGoalTodayFindsTheWayToOtherThingsBesideIt) {
    constexpr bool tablet = true, mouse = true, onItsSide = true;
    for (const ChildOptions& options : {ChildOptions{"de", "theo", "drachen", tablet},
                                        ChildOptions{"pl", "lena", "latawiec", !tablet, !mouse, onItsSide}}) {
        Outside outside;
        outside.backend.StepTo(2, 15, "sums");
        Sightseer child(outside, options);
        child.LogIn();
        child.Step(60);
        const char* const tenMinutesOnWednesday =
            "INSERT INTO diary SELECT account, week * 7 - 1, 'sums', 9, 9, 9, 600000, 0, 0, 0, 0 FROM goal_seen";
        child.ChangeOnServer(tenMinutesOnWednesday);
        child.Get<Bus>()->Publish(HomeSignals::cmd_start_root_api);
        child.Until([&] { return child.Sees("playSomethingElseButton"); }, 600);
        child.Step(60);
        child.Look("goal_of_the_day_reached");
        child.Open("playSomethingElseButton", "student_home_tab");
    }
}

TEST(KindsOfHomeTest, TheSearchNeedsNoAccentsAndLeadsToWhatItFinds) {
    Outside outside;
    Sightseer kuba(outside, {"pl", "kuba", "rakieta"});
    kuba.LogIn();
    kuba.Open("find.search", "search_screen");
    kuba.Type("xyzzy?");
    kuba.Go("SearchButton", "newOnKelmo");
    kuba.Look("nothing_found");
    kuba.Go("clear", "asked");
    kuba.Type("ZLOTE i/ grosze");
    kuba.Go("SearchButton", "resultsTitle");
    kuba.Look("found");
    kuba.Go("search_result_tile", "missions_list_screen");
    kuba.AwaitText("Złote i grosze");
}

TEST(KindsOfHomeTest, QueriesAreCleanedAndLimited) {
    using namespace SearchTexts;
    EXPECT_EQ(Cleaned(" a/b? ^ˆ(c) "), "ab ^c");
    EXPECT_FALSE(IsTooLong("a b c d"));
    EXPECT_TRUE(IsTooLong("a b  c d"));
    EXPECT_FALSE(IsTooLong(std::string(97, 'a') + "ł"));
    EXPECT_TRUE(IsTooLong(std::string(99, 'a')));
    EXPECT_EQ(WithoutReferences(R"(see <ref to="3" data-x="line</i)"), "see line</i> ");
    EXPECT_EQ(WithoutReferences("<i>whole</i>"), "<i>whole</i>");
}

TEST(KindsOfHomeTest, ThePondGetsDarkerAndGreyerRowByRow) {
    using namespace HomeThemesGradient;
    EXPECT_NEAR(GenerateGradientColors({0.5f, 0.5f, 0.5f}, 3, 0.03f, 0.07f).back().g, 0.4021785f, 1e-5f);
    const HSL third = RGBToHSL(GenerateGradientColors({0, 0, 1}, 3, 0.03f, 0.07f).back());
    EXPECT_NEAR(third.s, 0.912673f, 1e-4f);
    EXPECT_NEAR(third.h, 2.0f / 3, 1e-4f);
}

TEST(KindsOfHomeTest, NewsGroupsAndAnOpenBubbleAreInNobodysWay) {
    for (const bool hasTablet : {false, true}) {
        Outside outside;
        outside.backend.Step(std::chrono::days(2));  // to a day with news
        Sightseer sem(outside, {"nl", "sem", "raket", hasTablet});
        sem.LogIn();
        sem.Step(60);
        sem.Look("news");
        EXPECT_TRUE(sem.Sees("info_widget"));

        sem.Go("profile", "logout");
        sem.Step(30);
        sem.Tap("logout");
        sem.Until([&] { return sem.page->isShown; }, 300);
        sem.ChangeOnServer("UPDATE account SET gems = 3");
        sem.LogIn();
        sem.Until([&] { return sem.Sees("tooltip.bubble.header"); }, 300);
        sem.Step(90);
        sem.Look("enough_gems");
        sem.Tap("footer.friends");
        sem.Until([&] { return !sem.Sees("tooltip"); }, 60);
        EXPECT_TRUE(sem.Sees("student_friends_tab")) << "the tap that closed the bubble counts";
        sem.Go("footer.home", "featured");
        sem.ScrollTo("Rekenen");
        sem.Go("Rekenen", "category_list_screen");
        sem.Look("new_missions");
        sem.Go("Voor gevorderden", "Het tafelavontuur");
        sem.Step(60);
        sem.Look("groups");
        const Rect lastGroup = sem.Find("category_list_screen.items")->Children().back()->Bounds();
        const float middleOfKelmo = sem.Find("category_list_screen.kelmo")->Bounds().Centre().x;
        EXPECT_TRUE(lastGroup.min.x < middleOfKelmo && middleOfKelmo < lastGroup.max.x) << "it hides his feet";
        sem.Go("Het tafelavontuur", "trainer_list_screen");
        sem.Step(60);
        sem.Look("adventure");
    }
}

}  // namespace Kelmo::App::Mission
