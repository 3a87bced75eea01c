// From the first picture until an edition has taken over.
#include "account/login/login_manager.h"
#include "account/login/unified_login_channel.h"
#include "core/signals/login_signals.h"
#include "engine/files/files.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct LoaderTest : testing::Test {
    std::string LogInAsNoor() {  // and close the app without logging out
        RealApp app(outside);
        app.LogIn("noor", "kikker");
        app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
        app.Step(60);
        return app.Get<ILoginManager>()->LoggedInUser()->id;
    }
    void SendMessageTo(const std::string& user) {
        const Json data = {{"type", "UserNotification"}, {"for_user_id", user}, {"notification_text", "Hi"}};
        Engine::WriteFile(outside.folder.path + "/inbox/1.push",
                          ToText(Json{{"type", "BackgroundNotification"}, {"data", ToText(data)}}));
    }
    static bool HasMainScene(RealApp& app) { return app.Sees("scene_the_app"); }

    Outside outside;
};

TEST_F(LoaderTest, OnlyTheLoginPageChoosesAnEdition) {
    RealApp app(outside);
    const std::string login = app.page->url;
    EXPECT_NE(login.find("set_locale=nl-NL"), login.npos);
    const auto choose = [&](const char* product) {
        app.page->Send("oauth2/code", {{"locale", "nl-NL"}, {"product_name", product}});
        app.Step(30);
        return HasMainScene(app);
    };
    app.page->url = "https://elsewhere.example/login";
    EXPECT_FALSE(choose("kelmo"));
    app.page->url = login;
    EXPECT_FALSE(choose("another"));
    EXPECT_TRUE(app.page->isShown);
    EXPECT_TRUE(choose("kelmo"));
    EXPECT_FALSE(app.page->isShown);
}

TEST_F(LoaderTest, ThePageLearnsWhatItIsShownOn) {
    for (const bool isTablet : {false, true}) {
        RealApp app(outside, {.isTablet = isTablet});
        EXPECT_TRUE(app.page->userAgent.starts_with(isTablet ? "Orvanta tablet " : "Orvanta phone "));
    }
}

TEST_F(LoaderTest, WithoutANetworkKelmoSaysSoAndTriesAgain) {
    const std::pair<const char*, const char*> buttons[] = {
        {"nl", "Nog eens"}, {"de", "Noch mal"}, {"pl", "Jeszcze raz"}};
    for (const auto& [language, button] : buttons) {
        RealApp app(outside, {.language = language});
        app.page->Finish(0);
        app.Step(30);
        app.SavePicture(std::string("without-network-") + language);
        app.page->url.clear();
        app.TapText(button);
        EXPECT_FALSE(app.page->url.empty()) << "at once";
    }
    RealApp app(outside);
    for (const int status : {503, 0, 200}) {
        app.page->url.clear();
        app.page->Finish(status);
        app.Step(3 * 60);
        EXPECT_EQ(app.page->isShown, status == 200);
        EXPECT_EQ(app.Sees("withoutNetwork"), status != 200);
        EXPECT_EQ(app.page->url.empty(), status == 200) << "it is loaded again until it comes";
    }
}

TEST_F(LoaderTest, WhereThePageCannotRunTheAppHasLoginScreensOfItsOwn) {
    RealApp app(outside);
    app.page->Finish(-1);
    app.Until([&] { return app.Sees("landing_login_screen.login"); }, 600);
    app.Step(30);
    EXPECT_FALSE(app.page->isShown || app.Sees("scene_app_loader"));
    app.Get<ILoginManager>()->LoginUser("noor", "kikker");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(60);
    app.Get<Bus>()->Publish(LoginSignals::cmd_Logout);
    app.Until([&] { return app.Sees("choose_user_screen.account_tile"); }, 600);
    EXPECT_FALSE(app.page->isShown);
}

TEST_F(LoaderTest, TheEditionForYoungerChildrenTakesOverWithTheCode) {
    RealApp app(outside);
    app.stage.templates.Add("scene_kelmo_jr", "scene_kelmo_jr: anchors=fill");
    app.page->Send("oauth2/code", {{"code", "1"}, {"locale", "pl-PL"}, {"product_name", "kelmo_junior"}});
    app.Step(30);
    EXPECT_TRUE(app.Sees("scene_kelmo_jr"));
    EXPECT_FALSE(HasMainScene(app) || app.Sees("scene_app_loader") || app.page->isShown);
    EXPECT_EQ(app.stage.assets.Get<UnifiedLoginChannel>("unified_login_channel")->auth_code, "1");
    app.stage.scenes.Load("scene_app_loader");
    app.Step(2);
    EXPECT_NE(app.page->url.find("set_locale=pl-PL"), std::string::npos) << "the child has logged out";
}

TEST_F(LoaderTest, AccountsOfEarlierVersionsMoveToTheLoginPageOnce) {
    for (const int framesUntilPage : {0, 300}) {  // the accounts are read in between
        LogInAsNoor();
        Make<Preferences>(outside.folder.path + "/preferences")->Remove("first_time_unified");
        RealApp app(outside);
        app.Step(framesUntilPage);
        EXPECT_TRUE(app.page->scripts.empty()) << "which could not take them yet";
        app.page->Finish();
        const auto hasMoved = [&] {
            return std::ranges::any_of(app.page->scripts, [](const std::string& script) {
                return script.find("vitrakMigrateShortcutTokens([\"") != script.npos;
            });
        };
        app.Until(hasMoved, 300);
        app.Step(5);
        EXPECT_FALSE(HasMainScene(app)) << "it was there only to read them";
        app.LogIn("sem", "raket");
        app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
        app.Step(60);
    }
    RealApp app(outside);
    app.page->Finish();
    app.Step(60);
    EXPECT_TRUE(app.page->scripts.empty());
}

TEST_F(LoaderTest, AMessageWaitsUntilTheAccountsHaveMoved) {
    SendMessageTo(LogInAsNoor());
    Make<Preferences>(outside.folder.path + "/preferences")->Remove("first_time_unified");
    RealApp app(outside);
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(120);
    EXPECT_FALSE(app.Get<ScreenHUD>()->IsInTransaction());
}

TEST_F(LoaderTest, WhoTapsAMessageOutsideTheAppNeedsNoPage) {
    SendMessageTo(LogInAsNoor());
    RealApp app(outside);
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(60);
    EXPECT_EQ(app.Get<ILoginManager>()->LoggedInUser()->username, "noor");
    EXPECT_FALSE(app.page->isShown);
}

TEST_F(LoaderTest, WhoseLoginIsTooOldForTheMessageTypesThePassword) {
    SendMessageTo(LogInAsNoor());
    std::filesystem::remove_all(outside.folder.path + "/keys");  // without which the token cannot be read
    RealApp app(outside);
    app.Until([&] { return app.Sees("login_form_screen"); }, 600);
    app.Step(30);
    app.Tap("passwordField");
    app.Type("kikker");
    app.Type(Key::Enter);
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 600);
}

TEST_F(LoaderTest, WhoseCodeIsRefusedFindsThePageAgain) {
    RealApp app(outside);
    for (const auto kind : {Backend::Fault::Kind::Lose, Backend::Fault::Kind::Answer}) {  // late, and at once
        app.backend.Misbehave({.path = "/oauth2/token", .kind = kind, .status = 400, .body = "{}"});
        app.LogIn("noor", "kikker");
        app.Until([&] { return HasMainScene(app); }, 300);
        app.Until([&] { return app.page->isShown && !HasMainScene(app); }, 900);
    }
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
}

TEST_F(LoaderTest, WhoGivesUpWaitingFindsThePageAgain) {
    RealApp app(outside);
    for (const char* path : {"/oauth2/token", "/v3/me", "/v3/home"}) {
        SCOPED_TRACE(path);
        app.backend.Misbehave({.path = path, .kind = Backend::Fault::Kind::Answer, .status = 500, .body = "{}"});
        app.LogIn("noor", "kikker");
        app.Until([&] { return app.Sees("generic_modal"); }, 300);
        app.Step(60);
        app.TapText("Stoppen");
        app.Until([&] { return app.page->isShown && !HasMainScene(app); }, 300);
    }
    app.LogIn("noor", "kikker");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
}

}  // namespace
}  // namespace Kelmo
