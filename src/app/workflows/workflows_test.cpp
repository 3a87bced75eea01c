#include "account/login/login_manager.h"
#include "engine/files/files.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "home/content/mission_trainer_model.h"
#include "home/content/route_models.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_router.h"
#include "navigation/screen_stack_signals.h"
#include "testing/ear.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

#include <thread>

namespace Kelmo {
namespace {

using App::Mission::QuizSessionManager;

struct WorkflowsTest : testing::Test {
    void ComeHome(const char* name = "noor", const char* password = "kikker") {
        app.LogIn(name, password);
        app.Until([&] { return !app.Sees("scene_app_loader") && app.Sees("student_navigation_screen"); }, 900);
        app.Step(120);  // until the home has all that it asks for
    }

    Outside outside;
    RealApp app{outside};
};

TEST_F(WorkflowsTest, ALinkOpensItsScreenOnceTheChildIsAtHome) {
    Engine::WriteFile(outside.folder.path + "/inbox/first.link", "https://kelmo.example/quiz-exit-modal?from=mail");
    ComeHome();
    EXPECT_TRUE(app.Sees("exit_quiz_modal"));
}

TEST_F(WorkflowsTest, ALinkThatLeadsNowhereAnyMoreChangesNothing) {
    Engine::WriteFile(outside.folder.path + "/inbox/first.link", "https://kelmo.example/nowhere");
    ComeHome();
    EXPECT_FALSE(app.Sees("generic_modal"));
}

struct TwoChildrenTest : WorkflowsTest {
    TwoChildrenTest() {
        ComeHome();
        noor = app.Get<ILoginManager>()->LoggedInUser()->id;
        app.Get<Bus>()->Publish("cmd://user/logout");
        app.Until([&] { return app.page->isShown; }, 300);
        app.Step(60);
        ComeHome("sem", "raket");
    }
    void TapMessageForNoor() {
        const Json data = {{"type", "ChildReport"}, {"for_user_id", noor}, {"notification_text", "Hi"}};
        Engine::WriteFile(outside.folder.path + "/inbox/1.push",
                          ToText(Json{{"type", "BackgroundNotification"}, {"data", ToText(data)}}));
        for (const bool pause : {true, false}) app.stage.PauseApp(pause);
    }

    std::string noor;
};

TEST_F(TwoChildrenTest, AMessageForTheOtherOpensTheirHome) {
    const std::string tip = app.Get<App::Mission::FeaturedTrainers>()->trainer_urls.at(0)->href;
    const auto isKnown = [&] {
        return bool(app.Get<IDataManager>()->CacheOnly_GET<App::Mission::MissionTrainerModel>(tip));
    };
    EXPECT_TRUE(isKnown());
    TapMessageForNoor();
    app.Until([&] { return app.Sees("greeting.name") && app.Find("greeting.name")->Get<Text>()->text == "Hoi Noor!"; },
              600);
    app.Step(120);
    EXPECT_FALSE(isKnown()) << "it tells how far Sem has come";
    app.Get<Bus>()->Publish("cmd://mission/load", Make<App::Mission::QuizModel>());
    app.Until([&] { return app.Sees("mission_workflow"); }, 300);
}

TEST_F(TwoChildrenTest, NobodyIsStuckWhenTheOthersLoginIsTooOld) {
    app.Get<IUserManager>()->GetUserById(noor)->token = Make<OAuth2Token>("old", "old", Engine::Moment::min());
    TapMessageForNoor();
    app.Until([&] { return app.Sees("generic_modal"); }, 300);
    app.Step(60);
    app.Tap("generic_modal.modal_button");
    app.Until([&] { return app.page->isShown; }, 300);
}

TEST_F(TwoChildrenTest, WhoGivesUpWaitingForTheOthersHomeFindsThePage) {
    app.backend.Misbehave({.path = "/v3/home", .kind = Backend::Fault::Kind::Answer, .status = 500, .body = "{}"});
    TapMessageForNoor();
    app.Until([&] { return app.Sees("generic_modal"); }, 300);
    app.Step(60);
    app.TapText("Stoppen");
    app.Until([&] { return app.page->isShown; }, 300);
}

TEST_F(WorkflowsTest, AnAuthorTriesOutAMissionAndThenAnother) {
    ComeHome();
    const Ref<QuizSessionManager> session = app.Get<QuizSessionManager>();
    for (const std::string start : {"/v3/missions/sums/tafels/1/start", "/v3/missions/sums/tafels/2/start"}) {
        app.Get<Bus>()->Publish("cmd://quiz-preview/wss", Json{{"href", start}});
        app.Until([&] { return session->shownQuestion && session->CurrentQuiz->start->href == start; }, 300);
        app.Step(60);
        EXPECT_TRUE(app.Sees("mission_workflow"));
    }
}

TEST_F(WorkflowsTest, WhoGivesUpOnThePicturesOfAQuestionLeavesIt) {
    ComeHome();
    app.backend.Misbehave({.path = "/art/*/*", .count = 99, .kind = Backend::Fault::Kind::Refuse});
    app.Get<Bus>()->Publish("cmd://quiz-preview/wss", Json{{"href", "/v3/missions/animals/dieren-om-je-heen/1/start"}});
    app.Until([&] { return app.Sees("generic_modal"); }, 3000);
    app.Step(60);
    app.TapText("Stoppen");
    app.Step(120);
    EXPECT_FALSE(app.Sees("mission_workflow")) << "nobody can answer without them";
}

TEST_F(WorkflowsTest, TheLanguageProgrammeBeginsWithAWordOnItsTest) {
    ComeHome();
    const auto screens = Make<Ear>(*app.Get<Bus>(), ScreenStackSignals::cmd_LoadScreen);
    const auto quiz = Make<App::Mission::QuizModel>();
    quiz->title = "Taaltest";
    app.Get<Bus>()->Publish("cmd://orvanta-home/show-lexora", quiz);
    const auto& message = dynamic_cast<App::Mission::ProviderMessageScreenModel&>(*screens->Last<Ref<Route>>()->model);
    EXPECT_EQ(message.title, "Taaltest");
    EXPECT_EQ(message.button_text, app.Get<Babel>()->GetText("Start the test!"));
    EXPECT_EQ(message.source.As<Ref<App::Mission::QuizModel>>(), quiz);

    const Json report{{"type", "ChildReport"}, {"for_user_id", app.Get<ILoginManager>()->LoggedInUser()->id}};
    app.Until([&] { return app.Sees("provider_message_screen"); }, 300);
    app.Get<Bus>()->Publish("cmd://wss/user-notification", report);
    EXPECT_FALSE(app.Sees("pushMessage")) << "nothing disturbs the test";
    app.Get<ScreenRouter>()->ForcePopScreen();
    app.Until([&] { return app.Sees("pushMessage"); }, 300);
}

long Threads() { return std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}); }

struct Census {
    long objects = RefTarget::alive;
    std::size_t listeners = ObjectGraph::main ? ObjectGraph::main->Get<Bus>()->Registered() : 0;
    long threads = Threads();

    void ExpectNoMoreThan(const Census& first) const {
        EXPECT_LE(objects, first.objects + 3) << "some may be on their way, but each round leaves others behind";
        EXPECT_EQ(listeners, first.listeners);
        for (int i = 0; i < 500 && Threads() > first.threads; ++i)  // one that has done its work may still be ending
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        EXPECT_LE(Threads(), first.threads);
    }
};

TEST_F(WorkflowsTest, WhoLogsOutLeavesNothingBehind) {
    std::optional<Census> atHome, onThePage;
    ComeHome();  // at its second visit a child has more messages than at its first
    app.Get<Bus>()->Publish("cmd://user/logout");
    app.Until([this] { return app.page->isShown; }, 300);
    for (int round = 1; round <= 10; ++round) {
        SCOPED_TRACE(round);
        ComeHome();
        const Census home;
        app.Get<Bus>()->Publish("cmd://user/logout");
        app.Until([&] { return app.page->isShown; }, 300);
        app.Step(60);
        const Census page;
        if (!atHome) std::tie(atHome, onThePage) = std::tuple(home, page);
        home.ExpectNoMoreThan(*atHome);
        page.ExpectNoMoreThan(*onThePage);
    }
}

}  // namespace
}  // namespace Kelmo
