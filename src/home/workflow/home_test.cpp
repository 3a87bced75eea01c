#include "backend/server/secrets.h"
#include "core/audio/audio_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "home/player/player_data_model.h"
#include "home/workflow/content_navigation_manager.h"
#include "home/workflow/content_workflow.h"
#include "navigation/screen_stack_signals.h"
#include "testing/ear.h"
#include "testing/online_app.h"
#include "testing/real_app.h"
#include "testing/test_cache.h"
#include "testing/test_users.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

// Stands where the pages of the home will be, and tells what they are given.
class PlainPage : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentHomeModelV3>& home) { model = home; }
    void ApplyModel(const Ref<SubjectModel>& subject) { model = subject; }
    void ApplyModel(const Ref<CategoryModel>& category) { model = category; }
    void ApplyModel(const Ref<MissionTrainerModel>& mission) { model = mission; }
    void ApplyModel(const Ref<ProfileChildModel>& profile) { model = profile; }
    Ref<Object> model;
};
template <class M>
constexpr auto applyTo = static_cast<void (PlainPage::*)(const Ref<M>&)>(&PlainPage::ApplyModel);
DESCRIBE(PlainPage,
    applies<applyTo<StudentHomeModelV3>>(), applies<applyTo<SubjectModel>>(), applies<applyTo<CategoryModel>>(),
    applies<applyTo<MissionTrainerModel>>(), applies<applyTo<ProfileChildModel>>())

struct HomeTest : testing::Test {
    HomeTest() {
        app.LogIn();
        app.graph.Provide<IUserManager>(users);
        app.graph.Provide<IImageDownloader>(Make<TestCache>(), "Default");
        for (const char* name : {"ContentNavigation", "AvatarCache"})
            app.graph.Provide<IImageDownloader>(Make<TestCache>(), name);
        app.graph.Provide<IAudioDownloader>(Make<TestCache>(), "ContentNavigation");
        app.assets.Add("screens", R"({"class": "ComponentRefMapper", "components": {
            "OrvantaHomehome": "student_navigation_screen", "SubjectNodehome": "student_navigation_screen",
            "OrvantaHome": "plain_page", "ActivityHome": "plain_page",
            "StudentProfileprofile": "plain_page", "SubjectNode": "plain_page", "CategoryNode": "plain_page",
            "OrvantaMandatoryHome": "plain_page", "MissionTrainerNode": "plain_page"}})");
        app.templates.Add("plain_page", "plain_page: anchors=fill\n    PlainPage");
        app.Open("navigation");
        app.OpenText("workflow:\n    ContentWorkflow");
        app.bus->Publish("model://current/user/changed", users->child);
        home = app.graph.Get<ContentNavigationManager>();
        home->StartRootAPI();
        app.Until([this] { return IsOn<StudentHomeModelV3>(); }, 60);
    }

    // The model of the page that can be seen.
    template <class M>
    Ref<M> Shown() {
        const auto pages = app.stage.Root().GetAllBelow<PlainPage>();
        return pages.empty() || !pages.back()->model ? nullptr : pages.back()->model.As<M>();
    }
    template <class M>
    bool IsOn() { return bool(Shown<M>()); }
    Ref<ContentNavigationModel> SmallSubject() {  // whose missions fit on one page
        const auto& tiles = app.data->CacheOnly_GET<ContentRootModel>("/v3/subjects")->subjects;
        return *std::ranges::find_if(tiles, [](const auto& tile) { return tile->href_type == "CategoryNode"; });
    }

    template <class M>
    Ref<M> Follow(const Ref<ContentNavigationModel>& tile) {
        app.bus->Publish(tile->command(), tile);
        app.Until([this] { return IsOn<M>(); }, 60);
        app.Step(10);
        return Shown<M>();
    }

    void ChangeGradeAndGoHome() {
        app.Tap("profile");
        app.bus->Publish("cmd://user-manager/grade/changed");
        app.Tap("home");
    }

    // Answers the first question of the quiz.
    void PlayALittle(const QuizModel& quiz) {
        Json session;
        const auto start = Make<POSTRequest>(quiz.start);
        start->onSuccess = [&](const Json& reply) {
            for (const Json& item : reply["_pre_fetched_data_"])
                if (item["data"]["type"] == "MissionSession") session = item["data"];
        };
        app.graph.Get<IApiService>("SafeOAuth2")->POST(start);
        app.Until([&] { return !session.is_null(); }, 60);
        const std::string id = session["game_session_id"];
        const auto answer = Make<POSTRequest>(Make<ApiAction>(session["answer_question"]["href"]));
        answer->postParameters = {{"question_id", session["questions"][0]["id"]}, {"answer_type", "select"},
                                  {"is_correct", "True"}, {"is_completed", "0"}, {"answer_time_in_ms", "900"},
                                  {"post_hash", Backend::AnswerHash(id + "9000" + app.backend.ClientSecret())}};
        bool hasArrived = false;
        answer->onSuccess = [&](const Json&) { hasArrived = true; };
        app.data->POST(answer);
        app.Until([&] { return hasArrived; }, 60);
    }

    OnlineApp app;
    const Ref<TestUsers> users = Make<TestUsers>();
    const Ref<Ear> missions = Make<Ear>(*app.bus, MissionSignals::cmd_mission_load);
    Ref<ContentNavigationManager> home;
};

TEST_F(HomeTest, TabsLeadToTheirPages) {
    EXPECT_FALSE(app.Sees("library")) << "it would show the same as this home";
    app.Tap("profile");
    app.Until([this] { return IsOn<ProfileChildModel>(); }, 60);
    app.Tap("home");
    EXPECT_TRUE(IsOn<StudentHomeModelV3>());

    app.OpenText("tabs:\n    StudentTabController");
    app.bus->Publish(HomeSignals::cmd_navigation_tab, "profile");
    app.Until([this] { return IsOn<ProfileChildModel>(); }, 60);
}

TEST_F(HomeTest, WhoGivesUpWaitingForATabIsAtHomeAgain) {
    Follow<CategoryModel>(SmallSubject());
    app.bus->Publish(ScreenStackSignals::cmd_Back);  // the tabs have been away meanwhile
    app.Until([this] { return IsOn<StudentHomeModelV3>(); }, 60);
    for (const char* tab : {"profile", "activity"}) {
        app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = "{}"});
        app.Tap(tab);
        app.Step(60);
        EXPECT_FALSE(IsOn<StudentHomeModelV3>());
        app.hud->Abort();
        app.Step(10);
        EXPECT_TRUE(IsOn<StudentHomeModelV3>()) << tab;
    }
    app.Tap("profile");
    app.Until([this] { return IsOn<ProfileChildModel>(); }, 60);
}

TEST_F(HomeTest, AnotherGradeHasAnotherHome) {
    const Ref<StudentHomeModelV3> old = Shown<StudentHomeModelV3>();
    app.network->delay = 2;
    ChangeGradeAndGoHome();
    app.Step(60);
    const Ref<CanvasGroup> spinner = app.Find("frame.spinner")->Get<CanvasGroup>();
    EXPECT_EQ(spinner->alpha, 1);
    app.network->delay = 0;
    app.Until([&] { return IsOn<StudentHomeModelV3>() && Shown<StudentHomeModelV3>() != old; }, 200);
    app.Step(60);
    EXPECT_EQ(spinner->alpha, 0);
}

TEST_F(HomeTest, AHomeThatWasGivenUpIsAskedForAgainWhenItIsOpened) {
    const Ref<StudentHomeModelV3> old = Shown<StudentHomeModelV3>();
    app.backend.Misbehave({.path = "/v3/home", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = "{}"});
    ChangeGradeAndGoHome();
    app.Step(60);
    app.hud->Abort();
    app.Step(60);
    EXPECT_EQ(Shown<StudentHomeModelV3>(), old) << "better than none";
    app.Tap("profile");
    app.Until([this] { return IsOn<ProfileChildModel>(); }, 60);
    app.Tap("home");
    app.Until([&] { return IsOn<StudentHomeModelV3>() && Shown<StudentHomeModelV3>() != old; }, 200);
}

TEST_F(HomeTest, AHomeThatArrivesBehindAnotherPageIsThereOnTheWayBack) {
    const Ref<ContentNavigationModel> tile = SmallSubject();
    Follow<CategoryModel>(tile);  // it opens at once the next time
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    const Ref<StudentHomeModelV3> received = app.graph.Get<StudentHomeModelV3>();
    received->type.clear();
    app.network->delay = 1;
    ChangeGradeAndGoHome();
    Follow<CategoryModel>(tile);
    EXPECT_EQ(received->type, "") << "the home arrives behind another page";
    app.Until([&] { return !received->type.empty(); }, 100);
    app.network->delay = 0;
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    app.Until([this] { return IsOn<StudentHomeModelV3>(); }, 60);
}

TEST_F(HomeTest, ASubjectIsTheHomeOfWhoHasNothingElse) {
    const auto answerWith = [this](const std::string& title) {
        const std::string start = R"({"type": "LexoraStandaloneHome", "tabs": {"href": "/v3/tabs"},
            "lexora_tabs": {"href": "/words", "href_type": "SubjectNode"},
            "_pre_fetched_data_": [{"href": "/words", "data": {"type": "SubjectNode", "title": ")";
        const std::string body = start + title + R"("}}]})";
        app.backend.Misbehave(
            {.path = "/v3/home", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = body});
    };
    const auto isOn = [this](const char* title) {
        return IsOn<SubjectModel>() && Shown<SubjectModel>()->title == title;
    };
    answerWith("Words");
    home->StartRootAPI();
    app.Until([&] { return isOn("Words"); }, 60);
    EXPECT_TRUE(Shown<SubjectModel>()->hideBackButton);

    app.Tap("profile");
    app.Until([this] { return IsOn<ProfileChildModel>(); }, 60);
    app.bus->Publish("cmd://user-manager/grade/changed");
    answerWith("Longer words");
    app.Tap("home");
    app.Until([&] { return isOn("Longer words"); }, 60);
}

TEST_F(HomeTest, ABubbleTellsOfGemsUntilATapAnywhere) {
    for (const char* place : {"veil", "bubble.header"}) {
        app.Tap("gems");
        app.Until([this] { return app.Sees("bubble.header"); }, 30);
        app.Step(30);
        EXPECT_EQ(app.Find("bubble.header")->Get<Text>()->text,
                  app.graph.Get<PlayerDataModel>()->gems_tooltip->header);
        app.Tap(place);
        app.Until([this] { return !app.Sees("tooltip"); }, 30);
    }
}

TEST_F(HomeTest, TheBubbleSpeaksItsHeaderThoughTheRestHasNoVoice) {
    const Ref<TooltipModel> bubble = app.graph.Get<PlayerDataModel>()->gems_tooltip;
    bubble->auto_show_enabled = false;
    bubble->header_audio_url = "header.ogg";
    bubble->HeaderAudioClip = Make<AudioClip>("header", Samples{{1000, 1, 500}, std::vector<std::int16_t>(500)});
    bubble->description_audio_url.clear();
    bubble->DescriptionAudioClip = nullptr;
    bubble->button = nullptr;
    const auto speech = Make<Ear>(*app.bus, AudioSignals::cmd_Clip_Play);
    app.Tap("gems");
    app.Step(120);
    EXPECT_EQ(speech->Last<Ref<AudioClip>>(), bubble->HeaderAudioClip);
}

TEST_F(HomeTest, ANewGemFliesToTheShop) {
    const Ref<PlayerDataModel> player = app.graph.Get<PlayerDataModel>();
    const Ref<StudentTabsModel> tabs = app.graph.Get<StudentTabsModel>();
    const auto shell = app.stage.Root().GetBelow<StudentNavigationScreen>();
    std::erase(tabs->tabs, "shop");
    app.bus->Publish(NavigationTabsSignals::cmd_tabs_refresh, tabs);
    player->show_gem_animation = true;
    shell->Refresh();
    EXPECT_FALSE(app.Sees("gem")) << "there is no shop to fly to";
    tabs->tabs.push_back("shop");
    app.bus->Publish(NavigationTabsSignals::cmd_tabs_refresh, tabs);
    shell->Refresh();
    EXPECT_TRUE(app.Sees("gem"));
    EXPECT_EQ(app.graph.Get<Preferences>()->Text("gem_animation"), "YES");
    app.Step(300);
    EXPECT_FALSE(app.Sees("gem"));
    EXPECT_FALSE(player->show_gem_animation);
}

TEST_F(HomeTest, BeginsAnewAboveNothingElse) {
    app.Tap("profile");
    app.bus->Publish("cmd://student-tab-controller/start-root-api");
    app.Until([this] { return IsOn<StudentHomeModelV3>(); }, 60);
    EXPECT_EQ(app.stage.Root().GetAllBelow<StudentNavigationScreen>().size(), 1u);

    const Ref<StudentHomeModelV3> old = Shown<StudentHomeModelV3>();
    app.bus->Publish("cmd://student-home/reload");
    app.Until([&] { return Shown<StudentHomeModelV3>() != old; }, 60);
    EXPECT_EQ(app.stage.Root().GetAllBelow<PlainPage>().size(), 1u);
}

TEST_F(HomeTest, WhatIsNoHomeCanBeAskedForAgain) {
    const Ref<StudentHomeModelV3> old = Shown<StudentHomeModelV3>();
    for (const char* reply : {"{}", R"({"type": "Unknown"})", R"({"type": "SubjectNode"})"}) {
        app.backend.Misbehave({.path = "/v3/home", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = reply});
        app.hud->errors.clear();
        home->StartRootAPI();
        app.Step(60);
        EXPECT_EQ(app.hud->errors, std::vector{0}) << reply;
        EXPECT_EQ(Shown<StudentHomeModelV3>(), old);
        app.hud->Abort();
    }
}

TEST_F(HomeTest, TilesLeadToAMission) {
    const Ref<ContentNavigationModel> tile = SmallSubject();
    EXPECT_EQ(Follow<CategoryModel>(tile)->title, tile->title);

    tile->href = "/v3/subjects/" + tile->id;  // large ones open on a page of categories
    tile->href_type = "SubjectNode";
    const Ref<CategoryModel> category = Follow<CategoryModel>(Follow<SubjectModel>(tile)->categories[0]);
    ASSERT_FALSE(category->trainers.empty());
    const Ref<MissionTrainerModel> mission = category->trainers[0];
    EXPECT_EQ(mission->command(), "cmd://content-root/trainer-item/tapped");
    app.bus->Publish("cmd://content-root/mission-trainer-item/tapped", mission);
    EXPECT_EQ(missions->Last<Ref<QuizModel>>(), mission->quizzes[0]);
}

TEST_F(HomeTest, WhatHasToBePlayedIsAskedForAgainAfterwards) {
    const auto answerWith = [this](const char* more) {
        const std::string home = R"({"type": "OrvantaMandatoryHome", "tabs": {"href": "/v3/tabs"})";
        app.backend.Misbehave(
            {.path = "/v3/home", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = home + more});
    };
    answerWith("}");
    home->StartRootAPI();
    app.Until([this] { return IsOn<MandatoryGoalModel>(); }, 60);
    const std::string mission = app.graph.Get<FeaturedTrainers>()->trainer_urls.at(0)->href;
    app.bus->Publish("cmd://content-root/trainer-item/tapped", app.data->CacheOnly_GET<MissionTrainerModel>(mission));
    app.Until([this] { return IsOn<MissionTrainerModel>(); }, 60);
    answerWith(R"(, "mandatory_time_reached": true})");
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    app.Until([this] { return IsOn<MandatoryGoalModel>() && Shown<MandatoryGoalModel>()->mandatory_time_reached; }, 60);

    app.bus->Publish("cmd://student-home/reload");  // it has been skipped
    app.Until([this] { return IsOn<StudentHomeModelV3>() && !IsOn<MandatoryGoalModel>(); }, 60);
}

TEST_F(HomeTest, KnowsWhatHasBeenPlayed) {
    const Ref<FeaturedTrainers> featured = app.graph.Get<FeaturedTrainers>();
    const Ref<PlayerDataModel> player = app.graph.Get<PlayerDataModel>();
    app.bus->Publish("cmd://home/refresh");
    app.Until([&] { return !featured->trainerModels.empty(); }, 60);
    const Ref<MissionTrainerModel> mission = featured->trainerModels[0];
    const float before = mission->levels_progress;
    const int coins = player->total_coins;

    PlayALittle(*mission->GetLastUnlockedQuiz());
    EXPECT_GT(player->total_coins, coins);
    app.bus->Publish("cmd://home/refresh");
    app.Until([&] { return mission->levels_progress > before; }, 60);
    EXPECT_TRUE(mission->GetLastUnlockedQuiz()->is_in_progress());
}

TEST(HomeInTheApp, OpensAfterTheLoginAndLeadsToAMissionThatMayBeLeftByClosingTheApp) {
    Outside outside;
    RealApp app(outside);
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.stage.Root().GetAllBelow<NavigationButtonTab>().size() == 5; }, 900);
    const std::string mission = app.Get<FeaturedTrainers>()->trainer_urls.at(0)->href;
    app.Get<Bus>()->Publish("cmd://content-root/mission-trainer-item/tapped",
                            app.Get<IDataManager>()->CacheOnly_GET<MissionTrainerModel>(mission));
    app.Until([&] { return app.Sees("mission_workflow"); }, 300);
    app.Step(100);
}

}  // namespace
}  // namespace Kelmo::App::Mission
