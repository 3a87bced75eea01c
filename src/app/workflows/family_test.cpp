// Parents and their children with the whole app and the real server.
#include "account/login/login_manager.h"
#include "account/users/user_manager.h"
#include "engine/database/database.h"
#include "engine/files/files.h"
#include "engine/http/url.h"
#include "parent/home/child_widget.h"
#include "parent/home/parent_home_model.h"
#include "parent/pages/form_field.h"
#include "parent/pages/tick_box.h"
#include "parent/settings/notification_models.h"
#include "parent/signup/signup_account_manager.h"
#include "testing/child.h"
#include "ui/buttons/the_switch.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Whoever has the device in their hands, with the cookie of its login page.
struct Family : Child {
    using Child::Child;

    HttpReply Ask(const std::string& method, const std::string& url, const TextMap& form = {}, TextMap headers = {}) {
        headers["Cookie"] = cookie;
        std::optional<HttpReply> reply;
        network->Send({.method = method, .url = url.starts_with('/') ? backend.Address() + url : url,
                       .headers = headers, .body = Engine::ToQuery(form)},
                      [&](const HttpReply& answer) { reply = answer; });
        Until([&] { return reply.has_value(); }, 300);
        if (const std::string given = reply->Header("Set-Cookie"); !given.empty())
            cookie = given.substr(0, given.find(';'));
        return *reply;
    }
    HttpReply AskAsUser(const std::string& method, const std::string& path, const TextMap& form = {}) {
        return Ask(method, path, form, {{"Authorization", "Bearer " + User()->token->access_token}});
    }
    void EnterBy(const std::string& way, const TextMap& form, const std::string& screen) {
        Until([&] { return page->isShown; }, 300);
        const Json result = Json::parse(Ask("POST", "/nl/login/" + way, form).body);
        page->Send("oauth2/code", {{"code", result.at("code")}, {"locale", result.at("locale")},
                                   {"is_guest_user", ToText(result.at("is_guest_user"))}, {"product_name", "kelmo"}});
        Await(screen);
    }
    void EnterAs(const std::string& name, const std::string& password, const std::string& screen) {
        EnterBy("password", {{"username", name}, {"password", password}}, screen);
    }
    void Await(const std::string& path) {
        Until([&] { return Sees(path) && !Sees("scene_app_loader"); }, 900);
        Step(45);
    }
    void Open(const std::string& button, const std::string& screen) {
        Go(button, screen);
        Step(30);
        SavePicture("family-" + screen);
    }
    void Leave() {
        Get<Bus>()->Publish("cmd://user/logout");
        Until([&] { return page->isShown; }, 300);
        Step(30);
    }
    void Fill(const std::string& field, const std::string& text) {
        Find(field)->Get<FormField>()->Input().SetValue("");
        Step();
        Tap(field + ".input");
        Type(text);
        Step(2);
    }
    void Flip(const std::string& path) {
        Tap(path);
        Step(30);
    }
    std::string Says(const std::string& path) { return Find(path)->Get<Text>()->text; }
    Ref<BaseUser> User() { return Get<ILoginManager>()->LoggedInUser(); }

    std::vector<Ref<TheSwitch>> Switches() { return Find("items")->GetAllBelow<TheSwitch>(); }
    std::string Positions() {
        std::string positions;
        for (const Ref<TheSwitch>& one : Switches()) positions += one->IsOn() ? '1' : '0';
        return positions;
    }
    void Flip(int index) {
        Tap(*Switches().at(index)->node);
        Step(30);
    }

    std::string cookie;
};

struct FamilyTest : testing::Test {
    Outside outside;
    std::optional<Family> app{std::in_place, outside, ChildOptions{.language = "nl"}};
};

TEST_F(FamilyTest, AGuestIsShownRoundAndPlaysAQuiz) {
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    app->Fill("form.name", "Mila");
    app->Fill("form.email", "mama@voorbeeld.example");
    app->Type(Key::Enter);
    app->Flip("tick");
    app->Open("form.next", "demo_explanation_screen");
    EXPECT_EQ(app->Says("card.title"), "Hoi Mila!");
    EXPECT_FALSE(app->Sees("header.back"));
    app->Go("ctaButton", "header.back");
    app->Type(Key::Back);
    app->Until([&] { return app->Sees("ctbButton"); }, 60);
    app->Go("ctaButton", "header.back");
    app->Go("header.back", "ctbButton");
    app->Go("ctaButton", "header.back");
    app->Open("ctaButton", "demo_list_screen");
    app->Go("demo_choice", "mission_workflow");
    app->Go("closeButton", "generic_modal");
    app->Go("modal_quiet_button", "student_home_tab");
    app->Step(60);
    EXPECT_FALSE(app->Sees("guided_demo_screen"));
    EXPECT_TRUE(app->Sees("parent_nudge_bubble"));
    EXPECT_EQ(app->Says("greeting.name"), "Hoi Mila!");
}

TEST_F(FamilyTest, ATourWhosePictureDoesNotComeGoesOnWithoutIt) {
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    app->Fill("form.name", "Mila");
    app->Fill("form.email", "mama@voorbeeld.example");
    app->Type(Key::Enter);
    app->Flip("tick");
    app->backend.Misbehave({.path = "/art/scenes/welcome.svg", .count = 100, .kind = Backend::Fault::Kind::Refuse});
    app->Open("form.next", "generic_modal");
    app->TapText("Stoppen");
    app->Go("ctaButton", "header.back");
}

TEST_F(FamilyTest, ATourThatCannotBeginLeadsHomeAndIsOfferedAgain) {
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    app->Fill("form.name", "Mila");
    app->Fill("form.email", "mama@voorbeeld.example");
    app->Type(Key::Enter);
    app->Flip("tick");
    app->backend.Misbehave({.path = "/v3/demo/steps/*", .kind = Backend::Fault::Kind::Answer, .body = "{}"});
    app->Open("form.next", "generic_modal");
    app->TapText("Stoppen");
    app->Await("student_home_tab");
    EXPECT_FALSE(app->Sees("guided_demo_screen"));
    EXPECT_TRUE(app->Sees("footer.profile"));

    app->Leave();
    app->EnterBy("guest", {}, "demo_explanation_screen");
}

TEST_F(FamilyTest, AGuestWhoHasBegunWithoutTheLoginPageIsLetInByIt) {
    app->page->Finish(-1);  // it cannot run
    app->Await("landing_login_screen");
    app->Get<Bus>()->Publish("cmd://landing/guest/login");
    app->Await("demo_guest_signup_screen");
    const std::string guest = app->User()->id;
    app.emplace(outside, ChildOptions{.language = "nl"});
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    EXPECT_EQ(app->User()->id, guest);
}

TEST_F(FamilyTest, AGuestKeepsWhatItHasEarnedWhenItsParentSignsUp) {
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    EXPECT_EQ(app->Says("grade.caption"), app->User()->grade);
    app->Fill("form.name", "Mila");
    app->Tap("form.next");
    app->Step(30);
    EXPECT_EQ(app->Says("email.message"), "Vul een e-mailadres in.");
    app->Fill("form.email", "mama@voorbeeld");
    app->Press("tick");
    app->Step(10);
    app->Release();
    app->Step(30);
    EXPECT_EQ(app->Says("email.message"), "Dit e-mailadres klopt niet.");
    EXPECT_TRUE(app->Find("tick")->Get<TickBox>()->IsOn()) << "the complaint has not moved it from under the finger";
    EXPECT_FALSE(app->Find("form.next")->Get<IButton>()->Interactable());
    app->SavePicture("family-guest");
    app->Fill("form.email", "mama@voorbeeld.example");
    app->Type(Key::Enter);
    app->Step(10);
    app->Tap("form.next");
    app->Go("ctbButton", "student_home_tab");  // she would rather look round by herself
    EXPECT_NE(app->AskAsUser("GET", "/v3/messages").body.find("Hoi Mila!"), std::string::npos);
    app->Go("profile", "logout");
    app->Go("home", "student_home_tab");
    app->Go("Klok", "trainer_list_screen");
    app->Go("CTA", "mission_workflow");
    app->Answer(3);
    app->Step(60);
    app->Leave();

    const TextMap form{{"fullname", "Els"}, {"email_address", "Mama@voorbeeld.example"}, {"password", "zonnebloem"}};
    app->EnterBy("sign-up", form, "parent_home_screen");
    EXPECT_EQ(app->Says("child_widget.header.title"), "Mila");
    EXPECT_EQ(app->Says("report.description"), "Deze week 3 vragen beantwoord, vooral bij Klok.");
    const std::string report = app->Get<ParentHomeModel>()->children.at(0)->overview_url;
    EXPECT_NE(app->Ask("GET", report).body.find("Zo gaat het met Mila"), std::string::npos);
    EXPECT_EQ(app->Ask("GET", report + "x").code, 404);
    EXPECT_EQ(app->Ask("POST", "/nl/login/sign-up", form).code, 200) << "the first reply may have been lost";
    TextMap others = form;
    others["password"] = "madeliefje";
    EXPECT_EQ(app->Ask("POST", "/nl/login/sign-up", others).code, 400) << "the address is taken";

    const auto brother = Make<ChildUser>();
    brother->username = "bobo";
    app->User().As<ParentUser>()->children.push_back(brother);
    app->Open("child_widget.action", "student_onboarding_screen");
    EXPECT_EQ(app->Find("nicknameInput")->GetBelow<InputField>()->Value(), "") << "she has no name yet";
    app->Fill("parentPasswordInput", "tulp");
    app->Fill("nicknameInput", "sem");
    app->Fill("passwordInput", "vlinder");
    app->Go("confirmButton", "parentPasswordInput.message");
    app->Fill("parentPasswordInput", "zonnebloem");
    app->Go("confirmButton", "nicknameInput.message");
    EXPECT_EQ(app->Says("nicknameInput.message"), "Deze gebruikersnaam is al bezet.");
    app->Step(20);
    app->SavePicture("family-refused");
    app->Fill("nicknameInput", "mila");
    app->Fill("passwordInput", "vlinder");
    app->Type(Key::Enter);
    app->Until([&] { return app->Sees("missions"); }, 900);
    app->Step(60);
    EXPECT_EQ(app->User()->username, "mila");
    EXPECT_FALSE(app->User()->is_guest_account);
    EXPECT_EQ(app->Coins(), 6);
    for (const char* path : {"/v3/parent/home", "/v3/parent/privacy"}) EXPECT_EQ(app->AskAsUser("GET", path).code, 403);
    EXPECT_EQ(app->Ask("GET", "/login").body.find("\"Els\""), std::string::npos) << "no tile for a parent";
    app->Leave();

    app->backend.Step(std::chrono::days(7));
    app->EnterAs("mama@voorbeeld.example", "zonnebloem", "recommendation_screen");
    EXPECT_FALSE(app->Find("modal_button")->Get<IButton>()->Interactable());
    app->Flip("rating_3");
    app->Flip("rating_8");
    app->SavePicture("family-rating");
    for (const auto& [number, look] : {std::pair("0", "end-up"), {"3", "number-up"}, {"8", "number-down"}}) {
        const Ref<Picture> face = app->Find(FormatText("rating_{0}", number))->Get<Picture>();
        EXPECT_EQ(face->sprite->name, FormatText("rating/{0}", look));
    }
    EXPECT_EQ(app->Get<ParentHomeModel>()->nps->actions->response->params["rating"], "8");
    app->Flip("modal_button");
    EXPECT_FALSE(app->Sees("recommendation_screen"));
    app->backend.Step(std::chrono::minutes(1));
    EXPECT_FALSE(Json::parse(app->AskAsUser("GET", "/v3/parent/home").body).contains("nps"));
    app->Go("child_widget.action", "missions");
}

TEST_F(FamilyTest, AParentSwitchesNotificationsOfItsOwnFamilyOnly) {
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    app->Look("parent-home");
    app->Open("bar.account", "account_overview_screen");
    app->Open("menu.notifications", "parent_notifications_screen");
    EXPECT_EQ(app->Positions(), "1101" "1111" "1111" "11") << "the last child has neither goal nor battles";
    app->Flip(2);
    app->TapText("Alles uit");
    app->Step(30);
    EXPECT_EQ(app->Positions(), "1111" "0000" "1111" "11") << "of one child";
    app->backend.Misbehave(
        {.path = "/v3/notifications", .kind = Backend::Fault::Kind::Answer, .status = 400, .body = "{}"});
    app->Flip(0);
    EXPECT_EQ(app->Positions(), "1111" "0000" "1111" "11") << "what was refused goes back to what is stored";

    const std::string noor = app->Get<ParentHomeModel>()->children.at(0)->id;
    app->Leave();
    app->EnterAs("katrin", "leuchtturm", "parent_home_screen");
    app->Look("parent-home-german");
    const TextMap change{{"user_id", noor}, {"channel", "all"}, {"enable", "1"}};
    EXPECT_EQ(app->AskAsUser("POST", "/v3/notifications", change).code, 400);
    const TextMap login{{"parent_password", "leuchtturm"}};
    EXPECT_EQ(app->AskAsUser("POST", "/v3/parent/children/" + noor + "/login", login).code, 404);
}

// Whose window was closed at that moment sees it when it is open again.
TEST_F(FamilyTest, AParentComesBackFromTheBrowserToAllChildren) {
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    app->AwaitSocket();
    const std::string address = app->Get<ParentHomeModel>()->add_child_url;
    const std::size_t key = address.find("key=") + 4;
    for (const std::string name : {"bobo", "mila"}) {
        const bool isAway = name == "mila";
        if (isAway) app->stage.PauseApp(true);
        const TextMap form{{"key", address.substr(key, address.find('&') - key)}, {"fullname", name},
                           {"education_class", "Groep 3"}, {"username", name}, {"new_password", "vlinder"},
                           {"parent_password", "vuurtoren"}};
        EXPECT_EQ(app->Ask("POST", "/parent/page", form).code, 303);
        if (isAway) app->stage.PauseApp(false);
        app->UntilTold([&] { return app->Get<ParentHomeModel>()->children.back()->display_name == name; });
        app->Step(10);
        const Ref<ChildWidget> newest = app->Find("children")->GetAllBelow<ChildWidget>().back();
        EXPECT_EQ(newest->node->Find("action")->GetBelow<Text>()->text, "Inloggen als " + name);
        EXPECT_EQ(app->Get<ParentNotificationSettingsModel>()->children.back()->name, name);
    }
}

TEST_F(FamilyTest, DeletionLeavesNothingOfTheFamily) {
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    const std::string report = app->Get<ParentHomeModel>()->children.at(0)->overview_url;
    app->Go("bar.account", "account_overview_screen");
    app->Open("menu.privacy", "privacy_settings_screen");
    app->Open("delete", "delete_all_data_screen");
    EXPECT_EQ(app->Says("members"), "Marit, Noor, Sem, Guus");
    app->Open("forgotten", "forgot_password_screen");
    app->backend.Misbehave(
        {.path = "/v3/recover/*", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = "{}"});
    app->Tap("inputField");
    app->Type("marit");
    app->Open("sendButton", "generic_modal");
    app->Tap("generic_modal.modal_button");
    app->Await("delete_all_data_screen");
    app->Fill("form.password", "vuurtore");
    EXPECT_FALSE(app->Find("submit")->Get<IButton>()->Interactable());
    app->Flip("tick");
    app->Open("submit", "password.message");
    EXPECT_EQ(app->Ask("GET", report).code, 200);

    app->Fill("form.password", "vuurtoren");
    app->Step(30);
    EXPECT_FALSE(app->Sees("password.message")) << "it is being put right";
    app->Open("submit", "deleted_data_screen");
    EXPECT_EQ(app->Ask("GET", report).code, 404);
    for (const auto& file : std::filesystem::directory_iterator(app->backend.Settings().data))
        for (const char* name : {"Marit", "marit", "Noor", "noor"})
            EXPECT_EQ(Engine::ReadFile(file.path()).value_or("").find(name), std::string::npos) << file << name;

    for (const bool pause : {true, false}) app->stage.PauseApp(pause);
    app->Step(60);
    EXPECT_TRUE(app->Get<IUserManager>()->GetUsersByCurrentLocale().empty()) << "the window may be closed now";
    app->Tap("deleted_data_screen.button");
    app->Until([&] { return app->page->isShown; }, 300);
}

TEST_F(FamilyTest, AParentWhoGivesUpLoggingInAsAChildStaysTheParent) {
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    const std::string marit = app->User()->id;
    app->network->gone = true;
    app->Tap("child_widget.action");
    app->Until([&] { return app->Sees("generic_modal"); }, 3000);
    app->Step(60);
    app->Tap("generic_modal.modal_button");
    app->Step(60);
    app->network->gone = false;
    EXPECT_EQ(app->User()->id, marit);
    app->Go("bar.account", "account_overview_screen");
    app->Open("menu.notifications", "parent_notifications_screen");
    app->Flip(2);
    EXPECT_EQ(app->Positions(), "1111" "1111" "1111" "11");
}

TEST_F(FamilyTest, ALongNameRunsOverNothing) {
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    app->Leave();
    const std::string name = "Wilhelmina Alexandrina van den Broek-Montgomery de Groot";
    Engine::Database database(app->backend.Settings().data / "backend.db");
    database.Run("UPDATE account SET name = ?", {name});
    database.Run("INSERT OR REPLACE INTO friendship SELECT one.id, other.id, 1 FROM account AS one, account AS other "
                 "WHERE one.username = 'noor' AND other.username = 'sem'");
    const auto expectInPlace = [&](const std::string& page) {
        app->Step(30);
        int places = 0;
        for (const Ref<Text>& text : app->stage.Root().GetAllBelow<Text>()) {
            if (text->text.find(name) == text->text.npos) continue;
            EXPECT_LE(text->RightEdge(), text->node->rect.max.x + 1) << page << ": " << text->node->name;
            ++places;
        }
        EXPECT_GT(places, 0) << page;
    };
    app->EnterAs("marit", "vuurtoren", "parent_home_screen");
    expectInPlace("a parent's home");
    app->Go("bar.account", "account_overview_screen");
    expectInPlace("account");
    app->Open("menu.notifications", "parent_notifications_screen");
    expectInPlace("notifications");
    app->Leave();
    app->EnterAs("noor", "kikker", "missions");
    expectInPlace("a child's home");
    app->Go("friends", "student_friends_tab");
    expectInPlace("friends");
}

TEST_F(FamilyTest, AChildFindsItsSettingsAgainTheNextDay) {
    app.emplace(outside, ChildOptions{.language = "nl", .hasTablet = true});
    app->EnterAs("sem", "raket", "missions");
    app->Go("profile", "logout");
    app->Open("more.notifications", "student_notifications_screen");
    app->Flip(1);
    app->Go("bar.back", "logout");
    app->Open("more.settings", "sound_settings_screen");
    EXPECT_EQ(app->Positions(), "1110");
    app->Flip(1);
    app->Flip(2);

    app.emplace(outside, ChildOptions{.language = "nl", .hasTablet = true});
    app->EnterAs("sem", "raket", "missions");
    app->Go("profile", "logout");
    app->Open("more.notifications", "student_notifications_screen");
    EXPECT_EQ(app->Positions(), "1011");
    app->Go("bar.back", "logout");
    app->Open("more.settings", "sound_settings_screen");
    EXPECT_EQ(app->Positions(), "1000");
}

TEST_F(FamilyTest, ABuildThatIsTooOldGetsNoFurtherThanTheUpdateScreen) {
    app->backend.Stop();
    app->backend.Settings().oldestBuild = 99999;
    app->backend.Start();
    app.emplace(outside, ChildOptions{.language = "nl"});
    app->EnterAs("sem", "raket", "update_app_screen");
    app->Step(120);
    app->Type(Key::Back);
    app->Step(30);
    app->SavePicture("family-update");
    EXPECT_TRUE(app->CanTap("ButtonUpdate"));
    EXPECT_FALSE(app->Sees("ButtonSkip"));
}

TEST(FamilyOnATabletTest, TheHomeHasTwoColumns) {
    Outside outside;
    RealApp app(outside, {.language = "pl", .isTablet = true, .window = {2560, 1600}});
    app.LogIn("agata", "latarnia");
    app.Until([&] { return app.Sees("parent_home_screen") && !app.Sees("scene_app_loader"); }, 900);
    app.Step(60);
    app.SavePicture("family-tablet");
    EXPECT_LT(app.Find("family")->Bounds().max.x, app.Find("promotions")->Bounds().min.x);
}

TEST_F(FamilyTest, ThePasswordOfASignUpIsKeptOnlyAsLongAsItIsOfUse) {
    app->EnterBy("guest", {}, "demo_guest_signup_screen");
    const Ref<SignupAccountManager> signup = app->Get<SignupAccountManager>();
    signup->CreateParent({"Els", "els@voorbeeld.example", "kort"}, "Groep 3");
    app->Until([&] { return signup->tempPassword.empty(); }, 300);
    signup->CreateParent({"Els", "els@voorbeeld.example", "zonnebloem"}, "Groep 3");
    app->Step(60);
    EXPECT_EQ(signup->tempPassword, "zonnebloem");
    app->Leave();
    EXPECT_EQ(signup->tempPassword, "");
    app->EnterAs("els@voorbeeld.example", "zonnebloem", "parent_home_screen");
    EXPECT_EQ(app->Says("child_widget.group"), "Groep 3");
}

}  // namespace
}  // namespace Kelmo
