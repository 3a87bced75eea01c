#include "backend/accounts/passwords.h"
#include "backend/backend_test.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/wallet.h"

namespace Backend {
namespace {

TEST_F(BackendTest, TheLoginPageGivesACodeForEachWayInAndKnowsItsChildrenAgain) {
    const auto enter = [this](const std::string& way, const std::string& fields) {
        token.clear();
        const Json result = Json::parse(Ask("POST", "/pl/login/" + way, fields).body);
        const std::string grant = "&grant_type=authorization_code&code=" + result.value("code", "");
        token = Json::parse(AskForToken(grant).body).value("access_token", "");
        EXPECT_EQ(AskForToken(grant).code, 400) << "a code works once";
        return Get("/v3/me").value("display_name", "");
    };
    EXPECT_EQ(enter("password", "username=Zosia&password=zabka"), "Zosia");
    EXPECT_EQ(enter("guest", ""), "Gość");
    const std::string guest = Get("/v3/me")["id"];
    EXPECT_EQ(enter("guest", ""), "Gość");
    EXPECT_EQ(Get("/v3/me")["id"], guest) << "who finds everything as it was";

    const Json children = LoginOptions()["children"];
    ASSERT_EQ(children.size(), 1u);
    const std::string id = "id=" + children[0]["id"].dump();
    EXPECT_EQ(enter("child", id), "Zosia");
    cookie.clear();
    EXPECT_EQ(Ask("POST", "/pl/login/child", id).code, 400) << "on another device";
    EXPECT_EQ(Ask("POST", "/pl/login/password", "username=zosia&password=").code, 400);
    EXPECT_EQ(enter("password", "username=agata%20&password=latarnia"), "Agata") << "keyboards add a space";
    EXPECT_EQ(LoginOptions()["children"].size(), 3u) << "a parent brings its children along";
    const Json tiles = LoginOptions()["children"];
    EXPECT_EQ(enter("child", "id=" + tiles[1]["id"].dump()), tiles[1].value("name", ""));
    EXPECT_EQ(LoginOptions()["children"], tiles) << "each stays in its place";
    EXPECT_EQ(enter("password", "username=agata&password=latarnia"), "Agata");
    EXPECT_EQ(Ask("POST", "/pl/login/child", "id=" + std::string(Get("/v3/me")["id"])).code, 400);
    for (const char* file : {"", "/reading.css"})
        EXPECT_EQ(Ask("GET", std::string("/login") + file).code, 200);
}

TEST_F(BackendTest, TokensOutliveTheServerAndOthersAreRefused) {
    EXPECT_EQ(Ask("GET", "/v3/me").code, 401);
    LogIn("noor", "kikker");
    backend.Stop();
    EXPECT_NE(Ask("GET", "/v3/me").error, "");
    backend.Start();
    EXPECT_EQ(Get("/v3/me")["display_name"], "Noor");

    const std::string refresh = "&grant_type=refresh_token&refresh_token=";
    const HttpReply refreshed = AskForToken(refresh + std::string(tokens["refresh_token"]));
    token = Json::parse(refreshed.body)["access_token"];
    EXPECT_EQ(Get("/v3/me")["display_name"], "Noor");

    EXPECT_EQ(AskForToken(refresh + token).code, 401) << "an access token refreshes nothing";
    EXPECT_EQ(AskForToken("&client_secret=guessed&grant_type=guest_access").code, 400) << "another app";
    const HttpReply refused = AskForToken("&username=noor&password=raket&grant_type=password");
    EXPECT_EQ(refused.code, 400);
    EXPECT_NE(Json::parse(refused.body)["error_description"], "");
}

TEST_F(BackendTest, AGuestWhoPlaysNowAndThenIsKnownForGoodAndAParentForMonths) {
    const struct {
        const char* grant;
        int days, statusAfterwards;
    } cases[] = {{"&grant_type=guest_access", 2000, 200},
                 {"&grant_type=password&username=marit&password=vuurtoren", 60, 200},
                 {"&grant_type=password&username=marit&password=vuurtoren", 100, 401}};
    for (const auto& [grant, days, statusAfterwards] : cases) {
        const Json login = Json::parse(AskForToken(grant).body);
        const std::string refresh = "&grant_type=refresh_token&refresh_token=" + std::string(login["refresh_token"]);
        for (int holiday = 1; holiday <= 2; ++holiday) {
            Change("UPDATE key SET expires = expires - " + std::to_string(days * 24 * 3600));  // as if they were over
            EXPECT_EQ(AskForToken(refresh).code, statusAfterwards) << grant << days << " days, holiday " << holiday;
        }
    }
}

TEST_F(BackendTest, ANewGuestOfTheLoginPageGivesWayToTheOneThatTheAppKnows) {
    const Json login = Json::parse(AskForToken("&grant_type=guest_access").body);
    const auto enter = [this](const std::string& knownToken) {
        token.clear();
        const std::string code = Json::parse(Ask("POST", "/nl/login/guest").body).value("code", "");
        const HttpReply reply =
            AskForToken("&grant_type=authorization_code&code=" + code + "&guest_token=" + knownToken);
        token = Json::parse(reply.body).value("access_token", "");
        return Get("/v3/me")["id"];
    };
    token = login["access_token"];
    const Json known = Get("/v3/me")["id"];
    EXPECT_EQ(enter(login["refresh_token"]), known);
    EXPECT_EQ(enter(""), known) << "from now on, the page knows it, too";

    for (const bool hasBegun : {false, true}) {
        cookie.clear();
        const std::string code = Json::parse(Ask("POST", "/nl/login/guest").body).value("code", "");
        if (hasBegun)  // with the edition for younger children
            Ask("POST", "/junior/token",
                "client_id=" + backend.ClientId() + "&client_secret=" + backend.ClientSecret() +
                    "&grant_type=authorization_code&code=" + code);
        backend.Step(24h);
        EXPECT_EQ(enter(login["refresh_token"]) == known, !hasBegun) << "only who has begun to play stays";
    }
}

TEST_F(BackendTest, ANameIsTheSameInLargeAndSmallLettersOfEveryKind) {
    LogIn("noor", "kikker");
    LogIn("sem", "raket");
    LogIn("fenna", "panda");
    Change("UPDATE account SET username = 'Łucja' WHERE username = 'noor'");
    Change("UPDATE account SET username = 'Żaba' WHERE username = 'sem'");
    Change("UPDATE account SET username = 'żaba' WHERE username = 'fenna'");
    Change("ALTER TABLE account DROP COLUMN first_username");  // which came later
    Change("UPDATE step SET taken = taken - 3 WHERE feature = 'accounts'");
    Restart();
    for (const char* name : {"łucja", "Łucja", "ŁUCJA ", "łu\u200Bcja"}) LogIn(name, "kikker");
    LogIn("Żaba", "raket");  // these two were there before, and each stays who it is
    LogIn("żaba", "panda");
}

TEST_F(BackendTest, ANameThatIsGuessedAtHasToWaitEverLonger) {
    const auto guess = [this](const std::string& password) {
        return Ask("POST", "/login/password", "username=Noor&password=" + password).code;
    };
    for (int i = 0; i < 4; ++i) EXPECT_EQ(guess("kiker"), 400);
    EXPECT_EQ(guess("kikker"), 200) << "a child who mistypes does not wait";

    for (int i = 0; i < 5; ++i) EXPECT_EQ(guess("kiker"), 400);
    EXPECT_EQ(guess("kikker"), 400);
    EXPECT_EQ(AskForToken("&grant_type=password&username=noor&password=kikker").code, 400) << "by the other way in";
    LogIn("sem", "raket");
    backend.Step(2s);
    EXPECT_EQ(guess("kiker"), 400);
    backend.Step(2s);
    EXPECT_EQ(guess("kikker"), 400);
    backend.Step(2s);
    EXPECT_EQ(guess("kikker"), 200);

    EXPECT_EQ(guess("kiker"), 400);
    backend.Step(-1h);
    EXPECT_EQ(guess("kikker"), 200) << "nobody waits for the old hour";
}

TEST_F(BackendTest, ANewPasswordEndsTheLoginsOfTheOneBefore) {
    LogIn("marit", "vuurtoren");
    EXPECT_FALSE(ReplacePassword(backend.Settings(), "nobody", "baken-1234"));
    EXPECT_TRUE(ReplacePassword(backend.Settings(), "Marit ", "baken-1234"));
    EXPECT_EQ(Ask("GET", "/v3/me").code, 401);
    LogIn("marit", "baken-1234");
    EXPECT_EQ(Ask("GET", "/v3/me").code, 200);

    EXPECT_EQ(Ask("POST", "/login/password", "username=noor&password=kikker").code, 200);
    const std::string tile = "id=" + LoginOptions()["children"][0]["id"].dump();
    EXPECT_EQ(Ask("POST", "/login/child", tile).code, 200);
    EXPECT_TRUE(ReplacePassword(backend.Settings(), "noor", "baken-1234"));
    EXPECT_EQ(Ask("POST", "/login/child", tile).code, 400) << "the device no longer knows her";
}

TEST_F(BackendTest, TwoFirstLoginsAtOnceMakeOneAccount) {
    const std::string form = "username=noor&password=kikker";
    for (const Pending& login : {Begin("POST", "/login/password", form), Begin("POST", "/login/password", form)})
        EXPECT_EQ(Await(login).code, 200);
    EXPECT_EQ(Database(DatabaseFile()).Run("SELECT id FROM account").size(), 1u);
}

TEST_F(BackendTest, AnAccountWhoseLanguageIsGoneGetsAnError) {
    LogIn("noor", "kikker");
    EXPECT_EQ(Ask("POST", "/login/password", "username=noor&password=kikker").code, 200);
    Database(DatabaseFile()).Run("UPDATE account SET language = 'fr'");
    EXPECT_EQ(Get("/v3/home")["error"]["type"], "no_content");
    EXPECT_EQ(Get("/push/" + token + "/device")["error"]["type"], "no_content");
    EXPECT_EQ(LoginOptions()["children"], Json::array());
}

Reply Buy(Visit& visit) {
    const Charged charged = Charge(visit, visit.account.id, "toy/" + visit.names[0], {.coins = 30});
    return Give({{"charged", int(charged)}, {"left", visit.account.coins}});
}

Reply Leave(Visit& visit) {
    DeleteAccount(visit, visit.account.id);
    return Give({{"ok", 1}});
}

struct PaidAccountTest : PlayTest {
    PaidAccountTest() {
        backend.Add({.name = "toys",
                     .addresses = {{"POST", "/toys/*", For::User, Buy}, {"POST", "/leave", For::User, Leave}}});
        Restart();
        Start("sums/tafels/1");
        AnswerAll();
    }
};

TEST_F(PaidAccountTest, IsChargedOnceAndNeverBelowNothing) {
    const std::pair<const char*, Charged> cases[] = {
        {"/toys/ball", Charged::Now}, {"/toys/ball", Charged::Before}, {"/toys/kite", Charged::TooPoor}};
    for (const auto& [path, charged] : cases)
        EXPECT_EQ(Json::parse(Ask("POST", path).body), (Json{{"charged", int(charged)}, {"left", 20}})) << path;
    EXPECT_EQ(Get("/v3/player")["total_coins"], 20);
}

TEST_F(PaidAccountTest, ADeletedAccountLeavesNothingBehind) {
    const Json id = Get("/v3/me")["id"];
    EXPECT_EQ(Ask("POST", "/vitrak/migrate-shortcut").code, 200);
    EXPECT_EQ(Ask("POST", "/leave").code, 200);
    EXPECT_EQ(Ask("GET", "/v3/me").code, 401);
    Database database(DatabaseFile());
    const auto tables = database.Run("SELECT name FROM sqlite_master WHERE sql LIKE '%account INTEGER%' "
                                     "OR name IN ('account', 'answer')");
    ASSERT_GT(tables.size(), 2u);
    for (const Row& table : tables)
        EXPECT_TRUE(database.Run("SELECT * FROM " + table.Text("name")).empty()) << table.Text("name");
    LogIn("noor", "kikker");
    EXPECT_NE(Get("/v3/me")["id"], id);
}

}  // namespace
}  // namespace Backend
