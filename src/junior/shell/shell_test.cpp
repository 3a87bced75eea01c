#include "core/platform/platform.h"
#include "engine/scene/wake_lock.h"
#include "junior/audio/audio_controller.h"
#include "junior/client/configuration.h"
#include "junior/common/scene_controller.h"
#include "junior/games/learning_game_controller.h"
#include "junior/shell/app_manager.h"
#include "testing/junior_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

std::string EventsOf(const JuniorApp& app) {
    std::string names;
    for (const HttpRequest& request : app.network->sent)
        if (request.url.ends_with("/junior/events") && request.body.find("behaviour") == request.body.npos)
            names += Json::parse(request.body).value("event_name", "") + " ";
    return names;
}

TEST(JuniorShell, ANewChildSeesTheIntroAndMaySkipItAfterAWhile) {
    JuniorApp app({.goesHome = false});
    app.frameRate = 10;
    app.Until([&] { return app.Sees("intro"); }, 100);
    app.Wait(4);
    EXPECT_FALSE(app.CanTap("skip"));
    app.Wait(1);
    app.SavePicture("junior-intro");
    app.Tap("skip");
    app.Until([&] { return app.Sees("scene_home_hub"); }, 100);

    app.Use<SceneController>().LoadKelmoJunior();
    app.Step();
    app.GoHome();
    app.stage.PauseApp(true);
    app.stage.PauseApp(false);
    EXPECT_EQ(app.stage.Root().GetAllBelow<AppManager>(false).size(), 1u);
    EXPECT_EQ(EventsOf(app), "Opened video-intro-skipped Paused Resumed ");
}

TEST(JuniorShell, AnIntroThatCannotBePlayedIsLeftOut) {
    Outside outside;
    outside.backend.Misbehave({.path = "/art/films/*", .count = 99, .kind = Backend::Fault::Kind::Answer});
    JuniorApp app(outside, {.goesHome = false});
    app.Until([&] { return app.Sees("scene_home_hub"); }, 300);
}

TEST(JuniorShell, ABuildThatIsTooOldGoesNoFurther) {
    Outside outside;
    outside.backend.Stop();
    ++outside.backend.Settings().oldestBuild;
    outside.backend.Start();
    JuniorApp app(outside, {.goesHome = false});
    app.Wait(2);
    app.SavePicture("junior-update");
    EXPECT_TRUE(app.CanTap("update"));
    EXPECT_EQ(app.Find("versionText")->Get<Text>()->text, "v4.0.15 build:4283");
    EXPECT_TRUE(std::ranges::none_of(app.network->sent, [](const HttpRequest& request) {
        return request.url.find("/worlds/") != request.url.npos;
    }));
}

TEST(JuniorShell, ACodeThatIsRefusedLeadsBackToTheLoginPage) {
    Outside outside;
    outside.backend.Misbehave({.path = "/junior/token", .kind = Backend::Fault::Kind::Lose});  // which spends it
    JuniorApp app(outside, {.goesHome = false});
    app.Wait(4);
    EXPECT_TRUE(app.Sees("scene_app_loader") && app.page->isShown);
}

TEST(JuniorShell, WithoutANetworkTheStartWaitsAndThenGoesOn) {
    JuniorApp app({.goesHome = false});
    app.Step();
    app.network->gone = true;
    app.Wait(10);
    app.SavePicture("junior-no-network");
    EXPECT_TRUE(app.Sees("withoutNetwork") && app.CanTap("leave"));
    app.network->gone = false;
    app.GoHome();
}

TEST(JuniorShell, ANetworkThatGoesDuringTheIntroIsShownAndTheWayOutStaysOut) {
    JuniorApp app({.goesHome = false});
    app.frameRate = 10;
    app.Until([&] { return app.Sees("intro"); }, 100);
    app.network->gone = true;
    app.Find("intro")->Get<CutsceneVideoPlayer>()->SkipToEnd();
    app.Until([&] { return app.Sees("withoutNetwork"); }, 300);
    EXPECT_TRUE(app.stage.Shared<WakeLock>().IsHeld()) << "also after a film";
    app.Wait(5);
    app.network->gone = false;
    app.network->delay = 2;
    app.Until([&] { return app.network->sent.back().url.ends_with("/worlds/home"); }, 300);
    app.Tap("leave");
    app.Wait(10);
    EXPECT_TRUE(app.Sees("scene_app_loader")) << "the home arrives too late";
}

TEST(JuniorShell, TheSettingsLeadHomeFromAnIslandThatIsNotFinished) {
    JuniorApp app;
    app.Tap("opener");
    app.Wait(0.5f);
    EXPECT_FALSE(app.Sees("goHome"));
    app.Enter("garden");
    app.Tap("opener");
    app.Wait(0.5f);
    app.SavePicture("junior-settings-away");
    app.Tap("goHome");
    app.Until([&] { return app.Sees("scene_home_hub"); }, 1200);
    app.Wait(2);
    app.SavePicture("junior-home-again");
    EXPECT_TRUE(app.CanTap("opener"));
}

TEST(JuniorShell, AThumbThatRestsOnTheScreenDoesNotHoldUpTheOtherHand) {
    JuniorApp app;
    app.stage.pointers.Press(1, {20, 20});
    app.Step();
    app.Tap("opener");
    EXPECT_TRUE(app.Sees("settingsModal.settings"));
}

TEST(JuniorShell, WhoTapsOnAndOnToCloseAGameDoesNotOpenTheSettings) {
    JuniorApp app;
    app.Use<LearningGameController>().OnExitGame(false);
    for (int taps = 0; taps < 4; ++taps) {
        app.Tap("opener");
        app.Wait(0.6f);
        EXPECT_FALSE(app.Sees("settingsModal.settings"));
    }
    app.Wait(0.6f);
    app.Tap("opener");
    EXPECT_TRUE(app.Sees("settingsModal.settings"));
}

TEST(JuniorShell, LoggingOutAsksAloudAndLeadsBackToTheLoginPage) {
    JuniorApp app({.username = "zosia", .password = "zabka", .language = "pl"});
    AudioController& audio = app.Use<AudioController>();
    std::string lastLine;
    audio.OnPlayVoice.Add(audio, [&](const Ref<AudioSource>& line) { lastLine = line->Clip()->name; });
    EXPECT_FLOAT_EQ(app.stage.pointers.dragThreshold * app.stage.screen.PixelsPerUnit(), 8);

    app.Tap("opener");
    app.Wait(0.5f);
    app.Tap("music");
    app.SavePicture("junior-settings");
    EXPECT_FALSE(audio.IsBackgroundMusicOn());
    ASSERT_TRUE(audio.IsVoiceLinePlaying()) << "Mivo greets a new child";
    app.Tap("askToLogOut");
    app.Wait(0.5f);
    app.SavePicture("junior-logout");
    EXPECT_EQ(lastLine, "") << "the question waits for its turn";
    app.Until([&] { return lastLine == "junior/pl/logoutVoiceover"; }, 1200);
    app.Tap("stay");
    EXPECT_FALSE(audio.IsVoiceLinePlaying());

    app.Tap("opener");
    app.Wait(0.5f);
    app.Tap("askToLogOut");
    app.Wait(0.5f);
    app.Tap("logOut");
    app.Step(5);
    EXPECT_TRUE(app.Sees("scene_app_loader") && app.page->isShown);
    EXPECT_FALSE(app.Sees("junior_app") || app.Sees("app") || app.stage.Shared<WakeLock>().IsHeld());
    EXPECT_EQ(app.stage.screen.reference, (Vec2{1920, 1920}));

    app.LogIn("zosia", "zabka", "kelmo_junior");
    app.GoHome();
    EXPECT_EQ(EventsOf(app), "Opened Logout Opened ");
}

}  // namespace
}  // namespace Kelmo::Junior
