#include "backend/backend_test.h"

namespace Backend {
namespace {

struct ParentsTest : PlayTest {
    // Answers a question, and tells whether the app is to ask for stars after that level.
    bool PlayAfter(int days) {
        backend.Step(std::chrono::days(days));
        LogIn("sem", "raket");
        Start("sums/tafels/1");
        EXPECT_EQ(Send(Form(session["questions"][0], true, false)).code, 200);
        return session["ask_for_app_review"];
    }
};

TEST_F(ParentsTest, AChildIsAskedForStarsOnlyWhenItKeepsComingAndUntilItHasAnswered) {
    backend.Settings().hasStore = true;
    Restart();
    for (int day = 0; day < 3; ++day) EXPECT_FALSE(PlayAfter(1));
    EXPECT_TRUE(PlayAfter(1));
    EXPECT_FALSE(PlayAfter(0));
    Ask("POST", "/v3/app-review", "response=remind-later");
    EXPECT_FALSE(PlayAfter(6));
    EXPECT_TRUE(PlayAfter(1));
    Ask("POST", "/v3/app-review", "response=will-not-rate");
    EXPECT_FALSE(PlayAfter(400));
}

TEST_F(ParentsTest, NoTableKeepsAnythingOfADeletedFamily) {
    Ask("POST", "/nl/login/sign-up", "fullname=Els&email_address=x@voorbeeld.example&password=zonnebloem");
    LogIn("x@voorbeeld.example", "zonnebloem");
    Database(DatabaseFile()).Run("INSERT INTO guest_address VALUES (99, 'Mila', 'x@voorbeeld.example')");
    ASSERT_EQ(Ask("POST", "/v3/parent/delete", "current_password=zonnebloem").code, 200);

    PlayAfter(0);
    LogIn("marit", "vuurtoren");
    Ask("POST", "/v3/parent/rating/seen");
    backend.Step(1min);  // the database is copied
    ASSERT_EQ(Ask("POST", "/v3/parent/delete", "current_password=vuurtoren").code, 200);
    backend.Step(11min);
    EXPECT_EQ(Ask("GET", "/v3/me").code, 401);

    Database database(DatabaseFile());
    EXPECT_TRUE(database.Run("SELECT 1 FROM account").empty());
    for (const Row& table : database.Run("SELECT t.name FROM sqlite_master t JOIN pragma_table_info(t.name) c "
                                         "WHERE t.type = 'table' AND c.name = 'account'"))
        EXPECT_TRUE(database.Run("SELECT 1 FROM " + table.Text("name")).empty()) << table.Text("name");
    Database copy(DatabaseFile().replace_filename("backend-copy.db"));
    EXPECT_TRUE(copy.Run("SELECT 1 FROM payment").empty());
}

TEST_F(ParentsTest, OnItsPageAParentNamesItsChildrenAndLetsThemIn) {
    PlayAfter(0);
    LogIn("marit", "vuurtoren");
    const Json children = Get("/v3/parent/home")["children"];
    const std::string own = Get("/v3/me")["profile_url"], sem = children[0]["overview_url"];
    const auto keyOf = [](const std::string& url) { return url.substr(url.find("key=")); };
    const auto change = [&](const std::string& url, const std::string& fields) {
        const HttpReply reply = Ask("POST", "/parent/page", keyOf(url) + "&education_class=Groep%204&" + fields);
        return reply.code == 303 ? "" : reply.body;
    };
    EXPECT_NE(Ask("GET", "/parent/page?" + keyOf(sem)).body.find("Bewaren"), std::string::npos);
    const std::string mila = "fullname=Mila&username=mila&new_password=vlinder&parent_password=";
    EXPECT_NE(change(own, mila + "vuurtore").find("Dit wachtwoord klopt niet."), std::string::npos);
    EXPECT_NE(change(own, "fullname=Mila&parent_password=vuurtoren"), "") << "she could never come in";
    const std::string refused = change(own, "fullname=Mila&username=mila&new_password=vlin&parent_password=vuurtoren");
    EXPECT_LT(refused.find("Kies minstens 6 tekens."), refused.find("name=\"code\"")) << "under the child's password";
    for (int clicks = 0; clicks < 2; ++clicks) EXPECT_EQ(change(own, mila + "vuurtoren"), "") << "it is one child";
    EXPECT_NE(change(own, "fullname=Milan&username=mila&new_password=vlinder&parent_password=vuurtoren"), "");
    EXPECT_EQ(change(own, "fullname=Bo&username=bobo&new_password=vlinder&parent_password=vuurtoren"), "");
    std::set<std::string> faces;
    const Json home = Get("/v3/parent/home");
    for (const Json& child : home["children"]) faces.insert(child["avatar_url"]);
    EXPECT_EQ(faces.size(), children.size() + 2) << "brothers and sisters can be told apart";
    const std::string form = home["add_child_url"];
    const std::string unfolded = Ask("GET", form.substr(form.find("/parent"))).body;
    EXPECT_NE(unfolded.find("<details id=\"child\" open>"), std::string::npos);
    EXPECT_EQ(change(sem, "fullname=Sem&username=sem&new_password=maanlicht&parent_password=vuurtoren"), "");
    EXPECT_NE(change(sem.substr(0, sem.size() - 1), mila + "vuurtoren"), "");

    LogIn("mila", "vlinder");
    EXPECT_EQ(Get("/v3/me")["display_name"], "Mila");
    LogIn("sem", "maanlicht");
    EXPECT_EQ(Get("/v3/me")["grade"], "Groep 4");
    EXPECT_EQ(change(sem, "fullname=Sem&username=semmie&parent_password=vuurtoren"), "");
    LogIn("semmie", "maanlicht");
    EXPECT_NE(Get("/v3/friends").dump().find("\"username\":\"noor\""), std::string::npos) << "still at their school";
    const std::string oldName = "username=sem&password=";
    for (const char* password : {"raket", "maanlicht"})
        EXPECT_EQ(Ask("POST", "/login/password", oldName + password).code, 400) << "nobody begins anew by mistake";
    EXPECT_EQ(change(sem, "fullname=Sem&username=sem&parent_password=vuurtoren"), "") << "the first name is free again";

    LogIn("marit", "vuurtoren");
    std::string code = Get("/v3/parent/home")["friendship_discount"]["children_codes"][3]["code"];
    std::erase(code, '-');
    EXPECT_EQ(change(sem, "fullname=Sem&username=sem&parent_password=vuurtoren&code=" + code), "");
    LogIn("mila", "vlinder");
    EXPECT_NE(Get("/v3/messages").dump().find("sem wil vrienden worden"), std::string::npos);
}

TEST_F(ParentsTest, WhoWantsNoNotificationsGetsNone) {
    const std::string sem = Get("/v3/me")["id"];
    const auto invite = [&](const std::string& name, const std::string& password) {
        LogIn(name, password);
        EXPECT_EQ(Ask("POST", "/v3/friends/invite", "friend_user_id=" + sem).code, 200);
    };
    Ears ears(SocketUrl());
    EXPECT_EQ(ears.Next(), "WssWelcome");
    invite("fenna", "panda");
    EXPECT_EQ(ears.Next(), "Message_Received");
    EXPECT_EQ(ears.Next(), "PreFetchedData");

    LogIn("sem", "raket");
    Ask("POST", "/v3/notifications", "channel=all&enable=0&user_id=" + sem);
    invite("finn", "vijver");
    EXPECT_EQ(ears.Next(), "PreFetchedData") << "the friends' page alone";
    LogIn("sem", "raket");
    EXPECT_NE(Get("/v3/messages").dump().find("finn wil vrienden worden"), std::string::npos);
}

TEST_F(ParentsTest, AParentHearsOfGoalsAndOnceAWeekOfTheReport) {
    LogIn("marit", "vuurtoren");
    const std::string marit = token;
    Ears ears(SocketUrl());
    EXPECT_EQ(ears.Next(), "WssWelcome");
    LogIn("sem", "raket");
    Start("sums/tafels/1");
    Send(Form(session["questions"][0], true, false));
    for (const char* subject : {"sums", "reading", "spelling", "clock", "animals", "english"})
        Database(DatabaseFile()).Run("REPLACE INTO diary SELECT account, day, ?, 1, 1, 2, 9999999, 0, 0, 0, 0 "
                                     "FROM diary LIMIT 1",
                                     {subject});
    Send(Form(session["questions"][1], true, false));
    EXPECT_EQ(ears.Next(), "UserNotification");

    backend.Step(std::chrono::days(7));
    LogIn("marit", "vuurtoren");
    Ask("POST", "/v3/parent/rating/declined");
    for (int visit = 0; visit < 2; ++visit) Get("/v3/parent/home");
    backend.Step(10s);
    EXPECT_EQ(ears.Next(), "UserNotification");
    EXPECT_EQ(ears.Next(), "silence");

    std::string reports;
    const Json home = Get("/v3/parent/home");
    for (const Json& child : home["children"])
        reports += Ask("GET", child["overview_url"].get<std::string>().substr(backend.Address().size())).body;
    EXPECT_NE(reports.find("<th>Vorige week</th><td>1</td>"), std::string::npos) << reports;
}

TEST_F(ParentsTest, DaysFromBeforeThereWasADiaryStay) {
    PlayAfter(0);
    backend.Stop();
    {
        Database old(DatabaseFile());
        const int sem = old.Run("SELECT id FROM account WHERE username = 'sem'").at(0).Int("id");
        old.Run("DROP TABLE parent_told");
        old.Run("CREATE TABLE activity (account INTEGER, day INTEGER, subject TEXT, answers INTEGER, "
                "PRIMARY KEY (account, day, subject))");
        old.Run("INSERT INTO activity VALUES (?, 7, 'sums', 20)", {sem});
        old.Run("UPDATE step SET taken = 5 WHERE feature = 'parents'");
    }
    backend.Start();
    EXPECT_EQ(Database(DatabaseFile()).Run("SELECT DISTINCT day FROM diary").size(), 2u);
    EXPECT_EQ(Diary(), "sums 1/1 ");
}

}  // namespace
}  // namespace Backend
