// From the first picture until an edition has taken over.
#include "account/login/login_manager.h"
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
    static bool HasMainScene(RealApp& app) { return app.Sees("scene_the_app"); }

    Outside outside;
};

TEST_F(LoaderTest, OnlyTheLoginPageChoosesAnEdition) {
    RealApp app(outside);
    const std::string login = app.page->url;
    EXPECT_NE(login.find("set_locale=nl-NL"), login.npos);
    const auto choose = [&](const char* product) {
        app.page->Send("oauth2/code", {{"code", "1"}, {"locale", "nl-NL"}, {"product_name", product}});
        app.Step(30);
        return HasMainScene(app);
    };
    app.page->url = "https://elsewhere.example/login";
    EXPECT_FALSE(choose("kelmo"));
    app.page->url = login;
    EXPECT_FALSE(choose("kelmo_junior"));
    EXPECT_TRUE(app.page->isShown);
    EXPECT_TRUE(choose("kelmo"));
    EXPECT_FALSE(app.page->isShown);
}

TEST_F(LoaderTest, AccountsOfEarlierVersionsMoveToTheLoginPageOnce) {
    LogInAsNoor();
    Make<Preferences>(outside.folder.path + "/preferences")->Remove("first_time_unified");
    {
        RealApp app(outside);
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

TEST_F(LoaderTest, WhoTapsAMessageOutsideTheAppNeedsNoPage) {
    const Json data = {{"type", "UserNotification"}, {"for_user_id", LogInAsNoor()}, {"notification_text", "Hi"}};
    Engine::WriteFile(outside.folder.path + "/inbox/1.push",
                      ToText(Json{{"type", "BackgroundNotification"}, {"data", ToText(data)}}));
    RealApp app(outside);
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 900);
    app.Step(60);
    EXPECT_EQ(app.Get<ILoginManager>()->LoggedInUser()->username, "noor");
    EXPECT_FALSE(app.page->isShown);
}

}  // namespace
}  // namespace Kelmo
