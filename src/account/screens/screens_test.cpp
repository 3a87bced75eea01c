// The way into the app without the web page.
#include "account/screens/login_form_screen.h"
#include "account/screens/neutral_age_screen.h"
#include "core/signals/login_signals.h"
#include "navigation/screen_stack_signals.h"
#include "testing/ear.h"
#include "testing/eye.h"
#include "testing/real_app.h"
#include "testing/typing.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct LoginScreensTest : testing::Test {
    LoginScreensTest() {
        app.Until([&] { return app.Sees("landing_login_screen.login"); }, 300);
        app.Step(30);
    }
    void OpenForm() {
        app.Tap("landing_login_screen.login");
        app.Until([&] { return app.Sees("login_form_screen"); }, 60);
        app.Step(30);
    }
    void Write(const std::string& field, const std::string& text) {
        app.Tap(field);
        app.Type(Key::SelectAll);
        app.Type(text);
        app.Step();
    }
    std::string TextOf(const std::string& name) { return app.Find(name)->Get<Text>()->text; }

    Outside outside;
    RealApp app{outside, {.hasWebPage = false}};
};

TEST_F(LoginScreensTest, AChildLogsInWithNameAndPassword) {
    app.SavePicture("login-landing");
    OpenForm();
    app.SavePicture("login-form");
    app.Tap("loginButton");
    app.Step(30);
    EXPECT_TRUE(TextOf("errorText").starts_with("Vul je gebruikersnaam en je wachtwoord in."));
    Write("usernameField", "noor");
    EXPECT_FALSE(app.Sees("error")) << "whoever types has read it";
    app.Type(Key::Enter);
    app.Step();
    EXPECT_TRUE(app.Find("passwordField")->Get<InputField>()->HasFocus());
    EXPECT_FALSE(app.Sees("error")) << "the password comes next";

    Write("passwordField", "raket");
    app.Type(Key::Enter);
    app.Until([&] { return app.Sees("error"); }, 120);
    app.Step(30);
    EXPECT_NE(TextOf("errorText"), "");
    app.SavePicture("login-form-refused");

    app.Tap("passwordField");
    app.Type("kikker");  // behind nothing
    app.Tap("loginButton");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 300);
    app.Step(60);
    EXPECT_FALSE(app.Sees("login_form_screen"));
}

TEST_F(LoginScreensTest, WithoutANetworkAChildCanGiveUpAndTryAgain) {
    OpenForm();
    Write("usernameField", "noor");
    Write("passwordField", "kikker");
    app.network->gone = true;
    app.Tap("loginButton");
    app.Until([&] { return app.Sees("generic_modal"); }, 3000);
    app.Step(60);
    app.Tap("generic_modal.modal_button");
    app.Step(60);
    app.network->gone = false;
    app.Tap("loginButton");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 300);
}

TEST_F(LoginScreensTest, TheFormKnowsWhoComesBack) {
    app.Get<ILoginManager>()->PrefillUsername = "noor";
    OpenForm();
    EXPECT_EQ(app.Find("usernameField")->Get<InputField>()->Value(), "noor");
    EXPECT_EQ(app.Get<ILoginManager>()->PrefillUsername, "") << "it is for once";

    const auto browser = Make<Ear>(*app.Get<Bus>(), "cmd://the-app/open-in-browser");
    app.Find("terms")->Get<Text>()->text = "<link=terms>Terms</link>";
    app.Tap("terms");
    app.Step();
    EXPECT_EQ(browser->Last<std::string>(), "terms");

    const Ref<Route> route = LoginFormScreenModel::Route();
    const auto model = Make<LoginFormScreenModel>();
    model->passwordChanged = true;
    model->username = "zosia";
    model->showBackButton = false;
    route->model = model;
    route->clear_stack = true;
    app.Get<Bus>()->Publish(ScreenStackSignals::cmd_LoadScreen, route);
    app.Step(30);
    EXPECT_EQ(TextOf("headerText"), "Vul je nieuwe wachtwoord in");
    EXPECT_EQ(app.Find("usernameField")->Get<InputField>()->Value(), "zosia");
    EXPECT_FALSE(app.Sees("login_form_screen.backButton"));
}

TEST(NeutralAgeTest, OnlyRealDaysAreDates) {
    EXPECT_TRUE(NeutralAgeScreen::IsValidDate("29", "2", "2004"));
    const std::tuple<const char*, const char*, const char*> mistakes[] = {
        {"31", "4", "1990"}, {"29", "2", "2001"}, {"1", "1", "90"},
        {"", "1", "1990"}, {"0", "1", "1990"}, {"1", "13", "1990"}};
    for (const auto& [day, month, year] : mistakes)
        EXPECT_FALSE(NeutralAgeScreen::IsValidDate(day, month, year)) << day << month << year;
}

TEST_F(LoginScreensTest, ADateIsTypedWithFingersAndCheckedOnTheWay) {
    app.Tap("landing_login_screen.guest");
    app.Until([&] { return app.Sees("neutral_age_screen"); }, 60);
    app.Step(30);
    app.Tap("dayField");
    TypeOnKeyboard(app, "3,25");
    EXPECT_EQ(TextOf("dayField.letters"), "32");
    EXPECT_TRUE(app.Sees("problem"));
    app.SavePicture("login-age-keyboard");
    app.Tap("BackspaceKey");
    EXPECT_FALSE(app.Sees("problem"));

    app.Tap("CheckKey");
    TypeOnKeyboard(app, "0");
    EXPECT_FALSE(app.Sees("problem")) << "it may yet become 05";
    app.Tap("CheckKey");
    EXPECT_TRUE(app.Sees("problem"));
    TypeOnKeyboard(app, "1990");
    app.Tap("CheckKey");
    EXPECT_TRUE(app.Sees("problem")) << "a good year does not mend the month";
    EXPECT_TRUE(app.CanTap("yearField") && app.CanTap("ctaButton"));

    app.Tap("question");
    app.Step(30);
    EXPECT_FALSE(app.Sees("keyboard.keys"));
    EXPECT_EQ(app.Find("form")->position.y, 0);

    app.Tap("neutral_age_screen.backButton");
    app.Step(60);
    EXPECT_TRUE(app.CanTap("landing_login_screen.guest"));
}

TEST(NeutralAgeTest, OnItsSideTheQuestionAndTheButtonStayInSightAboveTheKeyboard) {
    for (const Vec2 window : {Vec2{1280, 800}, Vec2{960, 540}}) {
        Outside outside;
        RealApp app{outside, {.isTablet = window.x > 1000, .window = window, .hasWebPage = false}};
        app.Until([&] { return app.Sees("landing_login_screen.guest"); }, 300);
        app.Step(30);
        app.Tap("landing_login_screen.guest");
        app.Until([&] { return app.Sees("neutral_age_screen"); }, 60);
        app.Step(30);
        app.Tap("dayField");
        app.Step(60);
        EXPECT_TRUE(app.CanTap("ctaButton")) << window.x;
        EXPECT_LT(app.Find("question")->Bounds().max.y, app.stage.Root().Bounds().max.y) << window.x;
    }
}

TEST_F(LoginScreensTest, AGrownUpLetsAChildPlayAsAGuest) {
    app.Tap("landing_login_screen.guest");
    app.Until([&] { return app.Sees("neutral_age_screen"); }, 60);
    app.Step(30);
    const auto enter = [&](const char* day, const char* month, int year) {
        Write("dayField", day);
        Write("monthField", month);
        Write("yearField", std::to_string(year));
        app.Step(40);
        app.SavePicture("login-age");
        app.Tap("ctaButton");
        app.Step(60);
    };
    enter("32", "1", 1990);
    EXPECT_EQ(TextOf("feedback"), "Deze datum klopt niet. Kijk nog eens goed.");
    app.SavePicture("login-age-wrong");

    const int thisYear = std::stoi(Engine::FormatLocal(Engine::Now(), "%Y"));
    enter("1", "1", thisYear - 12);
    app.SavePicture("login-age-caretaker");
    app.Tap("generic_modal.modal_button");
    app.Until([&] { return app.Sees("landing_login_screen.guest"); }, 60);
    app.Step(30);

    app.Tap("landing_login_screen.guest");
    app.Until([&] { return app.Sees("neutral_age_screen"); }, 60);
    app.Step(30);
    enter("31", "12", thisYear - 13);
    app.Until([&] { return app.Sees("demo_guest_signup_screen"); }, 600);
    EXPECT_TRUE(app.Get<ILoginManager>()->LoggedInUser()->is_guest_account);
}

TEST(GuestTest, AGuestGoesToASchoolOfTheAppsLanguage) {
    Outside outside;
    RealApp app{outside, {.language = "de", .hasWebPage = false}};
    app.Until([&] { return app.Sees("landing_login_screen.guest"); }, 300);
    app.Get<Bus>()->Publish(LoginSignals::cmd_GuestLogin);
    app.Until([&] { return app.Sees("demo_guest_signup_screen"); }, 600);
    const std::string& grade = app.Find("grade.caption")->Get<Text>()->text;
    app.Until([&] { return !grade.empty(); }, 300);
    EXPECT_TRUE(grade.starts_with("Klasse")) << grade;
}

// After new data on the server, for instance.
TEST_F(LoginScreensTest, AGuestWhomTheServerNoLongerKnowsBeginsAnew) {
    const auto isInside = [&] { return app.Sees("demo_guest_signup_screen"); };
    const auto guest = [&] { return app.Get<ILoginManager>()->LoggedInUser()->id; };
    app.Get<Bus>()->Publish(LoginSignals::cmd_GuestLogin);
    app.Until(isInside, 600);
    const std::string first = guest();
    app.Get<Bus>()->Publish(LoginSignals::cmd_Logout);
    app.Until([&] { return app.Sees("landing_login_screen.login"); }, 600);
    app.backend.Misbehave({.path = "/oauth2/token", .kind = Backend::Fault::Kind::Answer, .status = 401, .body = "{}"});
    app.backend.Misbehave({.path = "/v3/me", .kind = Backend::Fault::Kind::Answer, .status = 401, .body = "{}"});
    app.Get<Bus>()->Publish(LoginSignals::cmd_GuestLogin);
    app.Until(isInside, 600);
    EXPECT_NE(guest(), first);
}

TEST_F(LoginScreensTest, WhoHasForgottenThePasswordAsksForAnEMail) {
    OpenForm();
    app.Tap("forgotPassword");
    app.Until([&] { return app.Sees("forgot_password_screen"); }, 60);
    app.Step(30);
    app.SavePicture("login-forgotten");
    app.Tap("sendButton");
    app.Step(30);
    EXPECT_EQ(TextOf("explanation"), "Dat lukte niet. Vul je gebruikersnaam in.");
    Write("inputField", "noor");
    app.Tap("sendButton");
    app.Until([&] { return app.Sees("explanation") && TextOf("explanation").starts_with("Vanaf deze computer"); }, 120);
    app.SavePicture("login-forgotten-no-mail");

    app.backend.Misbehave({.path = "/v3/recover/*", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = "{}"});
    app.Tap("sendButton");
    app.Until([&] { return app.Sees("generic_modal"); }, 120);
    app.Step(60);
    app.Tap("generic_modal.modal_button");
    app.Until([&] { return app.Sees("login_form_screen"); }, 60);
}

TEST_F(LoginScreensTest, WhoHasForgottenTheUsernameLearnsWhereItStands) {
    OpenForm();
    app.Tap("forgotUsername");
    app.Until([&] { return app.Sees("forgot_password_screen"); }, 60);
    app.Step(30);
    Write("inputField", "noor@kelmo.example");
    app.Tap("sendButton");
    app.Until([&] { return app.Sees("explanation"); }, 120);
    app.SavePicture("login-forgotten-username");
    EXPECT_NE(TextOf("explanation").find("Een ouder ziet na het inloggen de gebruikersnaam"), std::string::npos);
}

struct StoredAccountsTest : LoginScreensTest {
    StoredAccountsTest() {
        for (const auto& [name, password] : {std::pair("noor", "kikker"), {"sem", "raket"}}) {
            app.Get<ILoginManager>()->LoginUser(name, password);
            app.Until([&] { return app.Sees("student_navigation_screen"); }, 600);
            app.Step(60);
            app.Get<Bus>()->Publish("cmd://user/logout");
            app.Until([&] { return app.Sees("choose_user_screen.account_tile"); }, 600);
            app.Step(60);
        }
    }
};

TEST_F(StoredAccountsTest, EachChildComesBackWithOneTapAndAGuestAfterTheQuestionForItsAge) {
    EXPECT_EQ(TextOf("headerText"), "Welkom terug!");
    EXPECT_EQ(TextOf("account_tile.displayName"), "Noor");
    app.SavePicture("login-accounts");
    app.Tap("choose_user_screen.guest");
    app.Until([&] { return app.Sees("neutral_age_screen"); }, 60);
    app.Step(30);
    app.Tap("neutral_age_screen.backButton");
    app.Step(60);
    app.Tap("account_tile");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 600);
    EXPECT_EQ(app.Get<ILoginManager>()->LoggedInUser()->username, "noor");
}

TEST_F(StoredAccountsTest, AccountsCanBeForgotten) {
    app.Tap("trash");
    app.Step(20);
    app.SavePicture("login-accounts-delete");
    app.Step(300);
    EXPECT_FALSE(app.Sees("deleteButton")) << "it goes by itself";
    for (const char* next : {"choose_user_screen", "landing_login_screen"}) {
        app.Tap("trash");
        app.Step(30);
        app.Tap("deleteButton");
        app.Step(30);
        EXPECT_FALSE(app.Sees("deleteButton")) << "a second tap would forget the next account too";
        EXPECT_TRUE(app.Sees(next));
    }
}

TEST_F(StoredAccountsTest, WhoseWasGivenANewPasswordTypesIt) {
    const Ref<BaseUser> noor = app.Get<ILoginManager>()->GetUsersByCurrentLocale().at(0);
    noor->http401_error_code = "access_denied";
    app.Get<Bus>()->Publish("model://current/user/token/expired", noor);
    app.Step(60);
    EXPECT_EQ(TextOf("headerText"), "Vul je nieuwe wachtwoord in");
    EXPECT_EQ(app.Find("usernameField")->Get<InputField>()->Value(), "noor");
}

// As after months without the app.
TEST_F(StoredAccountsTest, WhoseLoginIsTooOldTypesThePasswordAgain) {
    const Ref<BaseUser> noor = app.Get<ILoginManager>()->GetUsersByCurrentLocale().at(0);
    noor->token = Make<OAuth2Token>("old", "old", Engine::Moment::min());
    for (int visit = 1; visit <= 2; ++visit) {
        app.Tap("account_tile");
        app.Until([&] { return app.Sees("login_form_screen"); }, 300);
        app.Step(60);
        EXPECT_EQ(TextOf("errorText"), "Sorry voor het storen. Log even opnieuw in.");
        EXPECT_EQ(app.Find("usernameField")->Get<InputField>()->Value(), "noor");
        if (visit == 2) break;
        app.SavePicture("login-form-again");
        app.Tap("login_form_screen.backButton");
        app.Step(60);
        EXPECT_TRUE(app.Sees("account_tile.Warning"));
    }
    Write("passwordField", "kikker");
    app.Tap("loginButton");
    app.Until([&] { return app.Sees("student_navigation_screen"); }, 600);

    app.Step(120);
    noor->token->refresh_token = "old";
    noor->token->Expire();
    app.Get<Bus>()->Publish("cmd://home/refresh");
    app.Until([&] { return app.Sees("generic_modal"); }, 300);
    app.Step(60);
    app.SavePicture("login-again");
    app.Tap("generic_modal.modal_button");
    app.Until([&] { return app.Sees("choose_user_screen.account_tile"); }, 600);
}

TEST(WayInTest, NothingIsCutOrCovered) {
    constexpr std::pair<const char*, const char*> way[] = {
        {"", "landing_login_screen"},
        {"landing_login_screen.login", "login_form_screen"},
        {"loginButton", "errorText"},
        {"forgotPassword", "forgot_password_screen"},
        {"sendButton", "explanation"},
        {"forgot_password_screen.backButton", "login_form_screen"},
        {"login_form_screen.backButton", "landing_login_screen"},
        {"landing_login_screen.guest", "neutral_age_screen"}};
    const RealAppOptions devices[] = {{"de", false, {540, 960}, false},
                                      {"pl", false, {960, 540}, false},
                                      {"nl", true, {768, 1024}, false},
                                      {"de", true, {1366, 768}, false}};
    for (const RealAppOptions& device : devices) {
        Outside outside;
        RealApp app(outside, device);
        for (const auto& [button, screen] : way) {
            if (*button) app.Tap(button);
            app.Until([&] { return app.Sees(screen); }, 300);
            app.Step(60);
            EXPECT_EQ(Eye(app.stage).Complaints(), "") << screen << ' ' << device.language << ' ' << device.window.x;
        }
    }
}

}  // namespace
}  // namespace Kelmo
