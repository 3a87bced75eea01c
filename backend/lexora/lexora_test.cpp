#include "backend/backend_test.h"

namespace Backend {
namespace {

struct LexoraTest : PlayTest {
    LexoraTest() { LogIn("guus", "boek"); }

    // What the home of the parent says of him.
    std::string AskParentFor(const char* key) {
        LogIn("marit", "vuurtoren");
        const Json home = Get("/v3/parent/home");
        LogIn("guus", "boek");
        for (const Json& child : home["children"])
            if (child["display_name"] == "Guus") return child[key];
        return "he is missing";
    }
    std::string PathIn(const char* key) { return AskParentFor(key).substr(backend.Address().size()); }
    std::string PageAfterChoosing(const std::string& provider, const std::string& page) {
        const std::string key = page.substr(page.find("key="));
        Ask("POST", "/parent/lexora", key + "&provider=" + provider);
        return Ask("GET", "/parent/lexora?" + key).body;
    }
    std::string Board() {
        Start("spelling/klankbord/1");
        return session["questions"][0]["dictavo_provider"];
    }
    // A test says of every answer that it leads on, and beside that whether it was right.
    void TakeTest(int rightAnswers) {
        Start("spelling/lexora/1");
        for (const Json& question : session["questions"])
            Send(Form(question, true, false) + (rightAnswers-- > 0 ? "&extra_int_value1=1" : "&extra_int_value1=0"));
    }
};

TEST_F(LexoraTest, TheParentChoosesAMethodWhichTheWaitingChildIsToldOf) {
    EXPECT_EQ(Get("/v3/home")["no_lexora_provider"], true);
    Ears ears(SocketUrl());
    EXPECT_EQ(ears.Next(), "WssWelcome");
    const std::string page = PathIn("dictavo_provider_chooser_url");
    EXPECT_NE(Ask("GET", page).body.find("Vliegeren"), std::string::npos);
    EXPECT_EQ(PageAfterChoosing("guess", page).find("Klaar!"), std::string::npos);
    EXPECT_NE(PageAfterChoosing("zidk", page).find("Klaar!"), std::string::npos);
    EXPECT_EQ(ears.Next(), "Family_Changed");
    EXPECT_EQ(Get("/v3/home")["no_lexora_provider"], false);
    EXPECT_EQ(AskParentFor("dictavo_provider_chooser_url"), "");
    EXPECT_EQ(Board(), "zidk");

    const std::string report = PathIn("overview_url");
    EXPECT_NE(Ask("GET", report).body.find(R"(value="zidk" disabled)"), std::string::npos) << "may change its mind";
    PageAfterChoosing("rid", report);
    EXPECT_EQ(Board(), "rid");
}

TEST_F(LexoraTest, TheTestMeasuresWhatADictationCannotTell) {
    const auto report = [this] { return Ask("GET", PathIn("overview_url")).body; };
    TakeTest(4);
    EXPECT_EQ(Get("/v3/home")["lexora_tabs"]["href_type"], "SubjectNode");
    EXPECT_NE(report().find("Spelling: 4 van de 10 vragen goed"), std::string::npos);
    const int coins = Coins();
    EXPECT_EQ(coins, 10 * 2 * 2 + 10) << "and no chest";
    Play("spelling/dictee/1");
    EXPECT_NE(report().find("Spelling: 4 van de 10 vragen goed"), std::string::npos);
    EXPECT_EQ(report().find("Rekenen"), std::string::npos) << "which he does not have";

    const Json trophies = Get("/v3/activity/achievements")["achievements"];
    EXPECT_EQ(trophies.size(), 36u - 10u);
    for (const Json& trophy : trophies)
        EXPECT_TRUE(trophy["title"] != "Alles goed!" || trophy["achieved"] == false) << trophy;
}

TEST_F(LexoraTest, AGermanNounHasItsCapitalInTheTest) {
    LogIn("sofia", "silbe");
    Start("spelling/lexora/1");
    for (int question = 0; const char* typed : {"haus.", "Tisch", "WALD"})
        Send(Form(session["questions"][question++], true, false) + "&extra_int_value1=1&answer=" + typed);
    Start("clock/uhrenfilm/3");
    Send(Form(session["questions"][0], true, false) + "&extra_int_value1=1&answer=60 minuten");
    EXPECT_EQ(Diary(), "clock 1/1 spelling 3/2 ") << "and no clock is about spelling";
}

TEST_F(LexoraTest, AfterAMissionComesAnotherOfTheProgrammeBelowItsEmblem) {
    TakeTest(10);
    const Json subject = Get("/v3/subjects/spelling");
    for (const Json& group : subject["categories"]) {
        const Json missions = Get(group["href"])["trainer_urls"];
        for (const Json& mission : missions) {
            if (mission["href_type"] != "MissionTrainerNode") continue;
            Start(mission["href"].get<std::string>().substr(std::string("/v3/missions/").size()) + "/3");
            EXPECT_EQ(session["suggested_mission"]["href"].get<std::string>().find("/v3/missions/spelling/"), 0u);
        }
    }
    AnswerAll();
    EXPECT_NE(Ahead("SubjectNode")["image_url"].get<std::string>().find("lexora/emblem"), std::string::npos);
}

TEST_F(LexoraTest, AnotherUserNameLeavesAChildInItsProgramme) {
    Change("UPDATE account SET username = 'guusje' WHERE username = 'guus'");
    LogIn("guusje", "boek");
    EXPECT_EQ(Get("/v3/home")["type"], "LexoraStandaloneHome");
}

TEST_F(LexoraTest, NothingSpeaksOfBattlesWhichThisHomeDoesNotHave) {
    TakeTest(4);
    Play("spelling/dictee/1");
    EXPECT_EQ(Ahead("PlayerData")["xp_level"], 2) << "which opens them elsewhere";
    EXPECT_FALSE(session.contains("unlocked_features"));
    EXPECT_EQ(Get("/v3/notifications").dump().find("Watergevechten"), std::string::npos);
}

TEST_F(LexoraTest, TheWeekendBonusComesByItselfForWantOfAPiggyBank) {
    backend.StepTo(5, 12, "sums");
    LogIn("guus", "boek");
    int coins = 0;
    for (const char* level : {"spelling/klankbord/1", "spelling/klankbord/2", "spelling/dictee/1"}) {
        coins = Coins();
        Play(level);
    }
    EXPECT_EQ(Coins(), coins + 50 + 40);
    EXPECT_NE(Get("/v3/messages").dump().find("Je weekendbonus"), std::string::npos);
}

}  // namespace
}  // namespace Backend
