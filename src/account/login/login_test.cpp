#include "account/login/login_manager.h"
#include "account/login/recover_credentials_manager.h"
#include "account/users/user_manager_impl.h"
#include "core/i18n/locale_manager.h"
#include "engine/device/keystore.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class LoginEar : public Object {
    DESCRIBED
public:
    void OnUser(const Ref<BaseUser>& user) { heard += user ? "user " : "nobody "; }
    void OnChanged(const Ref<BaseUser>&) { heard += "changed "; }
    void OnData(const Payload&) { heard += "data "; }
    void OnError(const Ref<LoginError>& error) { heard += error->error + " "; }
    void OnReady(bool) { heard += "ready "; }
    std::string heard;
};
DESCRIBE(LoginEar,
    on<&T::OnUser>("model://current/user"),
    on<&T::OnChanged>("model://current/user/changed"),
    on<&T::OnError>("cmd://user/login-error"),
    on<&T::OnReady>("model://login-manager/updated"))

class NoTranslations : public Object, public ITranslationProvider {
    DESCRIBED
    Ref<LanguageAsset> GetTranslations(KelmoLocale) override { return nullptr; }
};
DESCRIBE(NoTranslations)

// The app's accounts over a database that outlives it.
struct AccountApp : OnlineApp {
    explicit AccountApp(Outside& outside) : OnlineApp(outside) {
        cache->isFast = true;
        graph.Provide(Make<Engine::Keystore>(outside.folder.path + "/keys"));
        graph.Provide<IImageDownloader>(cache, "AvatarCache");
        graph.Provide<ITranslationProvider>(Make<NoTranslations>());
        const Ref<LocaleManager> locales = graph.Get<LocaleManager>();
        graph.Provide<ILocaleManager>(locales);
        locales->ChangeLocale(KelmoLocale::nl_NL);
        users = graph.Get<UserManager_Impl>();
        graph.Provide<IUserManager>(users);
        logins = graph.Get<LoginManager>();
        bus->Register(*ear);
        Step(3);
    }

    std::string Heard() { return std::exchange(ear->heard, {}); }
    void Enter(const std::string& name, const std::string& password) {
        logins->LoginUser(name, password);
        Until([&] { return !ear->heard.empty(); }, 60);
    }

    const Ref<TestCache> cache = Make<TestCache>();
    const Ref<LoginEar> ear = Make<LoginEar>();
    Ref<UserManager_Impl> users;
    Ref<LoginManager> logins;
};

TEST(AccountTest, AChildLogsInAndIsStillKnownAfterAStart) {
    Outside outside;
    {
        AccountApp app(outside);
        EXPECT_EQ(app.Heard(), "ready ");
        app.Enter("noor", "kikker");
        EXPECT_EQ(app.Heard(), "user changed ");
        EXPECT_EQ(app.users->LoggedinUser(), app.logins->LoggedInUser());

        app.bus->Publish("cmd://user/logout");
        EXPECT_EQ(app.Heard(), "nobody ");
        EXPECT_EQ(app.users->LoggedinUser(), nullptr);
    }
    AccountApp app(outside);
    app.Heard();
    const std::vector<Ref<BaseUser>> known = app.logins->GetUsersByCurrentLocale();
    ASSERT_EQ(known.size(), 1u);
    EXPECT_EQ(known[0]->username, "noor");
    app.logins->LoginUser(known[0]);
    app.Until([&] { return !app.ear->heard.empty(); }, 60);
    EXPECT_EQ(app.Heard(), "user changed ");

    app.bus->Publish("model://current/locale", KelmoLocale::pl_PL);
    EXPECT_TRUE(app.logins->GetUsersByCurrentLocale().empty()) << "each language has its own accounts";
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);
    app.logins->DeleteUser(app.users->GetUserById(known[0]->id));
    EXPECT_TRUE(app.logins->GetUsersByCurrentLocale().empty());
}

TEST(AccountTest, ALoginCountsAlsoWhereTheClockWasAheadAtTheOneBefore) {
    Outside outside;
    AccountApp app(outside);
    app.Heard();
    app.Enter("noor", "kikker");
    const Ref<OAuth2Token> before = app.logins->LoggedInUser()->token;
    before->expires_at += std::chrono::days(2);
    app.bus->Publish("cmd://user/logout");
    app.Heard();
    app.Enter("noor", "kikker");
    EXPECT_NE(app.logins->LoggedInUser()->token->access_token, before->access_token);
}

TEST(AccountTest, TokensAreNeverStoredAsTheyAre) {
    Outside outside;
    AccountApp app(outside);
    app.Heard();
    app.Enter("noor", "kikker");
    const Ref<BaseUser> noor = app.logins->LoggedInUser();
    const Ref<Database> database = app.graph.Get<Database>();
    const auto row = [&] { return database->Run("SELECT * FROM UserLite").at(0); };
    EXPECT_EQ(row().Int("secure"), 1);
    for (const char* column : {"access_token", "refresh_token"}) {
        EXPECT_NE(row().Text(column), "");
        EXPECT_EQ(row().Text(column).find(noor->token->access_token), std::string::npos);
        EXPECT_EQ(row().Text(column).find(noor->token->refresh_token), std::string::npos);
    }

    noor->display_name = "x'); DROP TABLE UserLite;--";
    app.users->UpdateUser(noor);
    EXPECT_EQ(row().Text("display_name"), noor->display_name);

    // A token that cannot be read costs its account a login, and the others nothing.
    app.users->CreateUser({{"id", "other"}, {"user_type", "student"}}, {{"access_token", "a"}, {"refresh_token", "r"}},
                          false);
    database->Run("UPDATE UserLite SET access_token = 'damaged' WHERE user_id = ?", {noor->id});
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);
    EXPECT_EQ(app.users->GetUserById(noor->id)->token->access_token, "");
    EXPECT_EQ(app.users->GetUserById("other")->token->access_token, "a");
}

TEST(AccountTest, AreKnownAlsoWhenAFullDiskKeepsTheirTableAsItWas) {
    Outside outside;
    AccountApp app(outside);
    app.Heard();
    app.Enter("noor", "kikker");
    app.graph.Get<Database>()->Run("ALTER TABLE UserLite DROP COLUMN avatar_3d_name");
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);
    EXPECT_EQ(app.logins->GetUsersByCurrentLocale().size(), 1u);
}

TEST(AccountTest, ARefusalLeavesNoTrace) {
    Outside outside;
    AccountApp app(outside);
    app.Heard();
    app.Enter("noor", "wrong");
    EXPECT_NE(app.Heard(), "");
    EXPECT_EQ(app.logins->LoggedInUser(), nullptr);

    app.logins->LoginGuestUser();
    app.Until([&] { return !app.ear->heard.empty(); }, 60);
    const Ref<BaseUser> guest = app.logins->LoggedInUser();
    EXPECT_TRUE(guest->is_guest_account);
    EXPECT_TRUE(app.logins->GetUsersByCurrentLocale().empty()) << "guests have no tile";
    app.bus->Publish("cmd://user/logout");
    app.Heard();
    app.Enter("noor", "kikker");
    EXPECT_FALSE(app.logins->LoggedInUser()->is_guest_account);

    app.bus->Publish("cmd://user/logout");
    app.logins->LoginGuestUser();
    app.Step(30);
    EXPECT_EQ(app.logins->LoggedInUser(), guest) << "the same guest comes back";
}

TEST(AccountTest, ParentsHaveTheirChildren) {
    Outside outside;
    AccountApp app(outside);
    const Json token = {{"access_token", "a"}, {"refresh_token", "r"}, {"expires_in", 60}};
    const Json me = {{"id", "p"},
                     {"user_type", "parent"},
                     {"children",
                      {{{"user", {{"id", "c1"}, {"user_type", "student"}, {"parent_id", "p"}}},
                        {"token", token},
                        {"is_own_child", true}},
                       {{"user", {{"id", "c2"}, {"user_type", "student"}, {"parent_id", "p"}}}, {"token", token}}}}};
    const Ref<BaseUser> parent = app.users->CreateUser(me, token, false);
    const auto& children = dynamic_cast<ParentUser&>(*parent).children;
    ASSERT_EQ(children.size(), 2u);
    EXPECT_TRUE(children[0]->is_own_child);
    EXPECT_EQ(app.users->GetUsersByCurrentLocale().size(), 3u);
    app.users->DeleteUser(children[0]);
    EXPECT_EQ(children.size(), 1u);
}

TEST(AccountTest, TheAppOpensWithoutAvatars) {
    Outside outside;
    {
        AccountApp app(outside);
        app.Heard();
        app.Enter("noor", "kikker");
    }
    AccountApp app(outside);
    app.Heard();
    app.cache->isFast = false;  // no network, and no file of the picture
    app.bus->Publish("model://current/locale", KelmoLocale::nl_NL);
    app.Step(150);
    EXPECT_EQ(app.logins->GetUsersByCurrentLocale().size(), 1u);
}

TEST(RecoveryTest, AddressesHaveANameAndADomain) {
    for (const char* address : {"a.b+c@mail.example.org", "x_%-9@a-b.nl"})
        EXPECT_TRUE(RecoverCredentialsManager::ValidateEmail(address)) << address;
    for (const char* address :
         {"", " ", "noor", "noor@", "@a.nl", "a@b", "a@.nl", "a@b.c", "a@b.c1", "a b@c.nl", "a@b@c.nl"})
        EXPECT_FALSE(RecoverCredentialsManager::ValidateEmail(address)) << address;
}

}  // namespace
}  // namespace Kelmo
