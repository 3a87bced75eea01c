#include "engine/files/files.h"
#include "home/content/home_widgets.h"
#include "home/content/mission_trainer_model.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using App::Mission::FeaturedTrainers, App::Mission::MissionTrainerModel;

struct WorkflowsTest : testing::Test {
    void ComeHome() {
        app.LogIn("noor", "kikker");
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

TEST_F(WorkflowsTest, WithoutANetworkKelmoWaitsWithAPulledPlug) {
    for (const int status : {0, 200}) {
        app.page->url.clear();
        app.page->Finish(status);
        app.Step(3 * 60);
        EXPECT_EQ(app.page->isShown, status != 0);
        EXPECT_EQ(app.Sees("withoutNetwork"), status == 0);
        EXPECT_EQ(app.page->url.empty(), status != 0) << "it is loaded again until it comes";
    }
}

TEST_F(WorkflowsTest, AnAuthorTriesOutAMission) {
    ComeHome();
    const std::string mission = app.Get<FeaturedTrainers>()->trainer_urls.at(0)->href;
    const auto trainer = app.Get<IDataManager>()->CacheOnly_GET<MissionTrainerModel>(mission);
    app.Get<Bus>()->Publish("cmd://quiz-preview/wss", Json{{"href", trainer->GetLastUnlockedQuiz()->start->href}});
    app.Until([&] { return app.Sees("mission_workflow"); }, 300);
    app.Step(60);
}

TEST(LandscapeTest, APhoneStaysAsItsUserHoldsIt) {
    Outside outside;
    RealApp app(outside, {.window = {2400, 1080}});
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(120);
    EXPECT_TRUE(app.Get<bool>("isLandscape")) << "by which screens choose their layout";
    EXPECT_EQ(app.stage.Root().rect.Size(), Vec2(3200, 1440));
}

// Objects, threads, and who listens on the bus.
std::string WhatIsThere() {
    const std::filesystem::directory_iterator threads("/proc/self/task");
    const std::size_t listeners = ObjectGraph::main ? ObjectGraph::main->Get<Bus>()->Registered() : 0;
    return FormatText("{0} {1} {2}", RefTarget::alive, std::distance(begin(threads), end(threads)), listeners);
}

TEST_F(WorkflowsTest, WhoLogsOutLeavesNothingBehind) {
    std::string atHome, onThePage;
    for (int round = 1; round <= 10; ++round) {
        ComeHome();
        const std::string home = WhatIsThere();
        app.Get<Bus>()->Publish("cmd://user/logout");
        app.Until([&] { return app.page->isShown; }, 300);
        app.Step(60);
        const std::string page = WhatIsThere();
        if (round == 1) std::tie(atHome, onThePage) = std::tie(home, page);
        EXPECT_EQ(home, atHome) << "in round " << round;
        EXPECT_EQ(page, onThePage) << "in round " << round;
    }
}

}  // namespace
}  // namespace Kelmo
