#include "backend/backend_test.h"
#include "backend/missions/questions.h"

namespace Backend {
namespace {

TEST_F(BackendTest, WhateverTheHomeNamesTravelsWithItChildrenFirst) {
    for (const auto& [username, password] : {std::pair("noor", "kikker"), {"hugo", "rakete"}, {"hania", "panda"}}) {
        LogIn(username, password);
        std::set<std::string> known;
        const Json home = Get("/v3/home");
        for (const Json& item : home["_pre_fetched_data_"]) {
            const Json& node = item["data"];
            EXPECT_TRUE(node.contains("type")) << item;
            for (const char* list : {"quiz_urls", "trainer_urls"})
                for (const Json& link : node.value(list, Json::array()))
                    EXPECT_TRUE(known.contains(link["href"])) << link;
            known.insert(item["href"]);
        }
        for (const char* link : {"subjects", "featured_trainers", "tabs"}) {
            EXPECT_TRUE(known.contains(home[link]["href"])) << link;
            EXPECT_EQ(Get(home[link]["href"])["type"], home[link]["href_type"]);
        }
        const Json root = Get("/v3/subjects");
        for (const Json& tile : root["subjects"]) {
            EXPECT_EQ(Get(tile["href"])["type"], tile["href_type"]) << tile;
            const std::string picture = tile["image_url"];
            EXPECT_EQ(Ask("GET", picture.substr(backend.Address().size())).code, 200) << picture;
        }
    }
}

TEST_F(BackendTest, WhoCannotReadTellsMissionsAndTheirGroupsApart) {
    LogIn("noor", "kikker");
    std::vector<Json> nodes = Get("/v3/subjects/sums")["categories"];
    const Json group = Get("/v3/categories/sums/all");
    for (const Json& link : group.at("trainer_urls")) nodes.push_back(Get(link.at("href")));
    std::set<std::string> pictures;
    for (const Json& node : nodes) {
        const std::string picture = node["image_url"];
        EXPECT_TRUE(pictures.insert(picture).second) << picture;
        EXPECT_EQ(Ask("GET", picture.substr(backend.Address().size())).code, 200) << picture;
    }
}

TEST_F(PlayTest, AMissionPlayedToItsEndPaysOffAndOpensTheNext) {
    Ears otherDevice(SocketUrl());
    EXPECT_EQ(otherDevice.Next(), "WssWelcome");
    int coins = 0;
    for (const std::string level : {"sums/tafels/1", "sums/tafels/2", "sums/tafels/3"}) {
        EXPECT_EQ(Get("/v3/missions/" + level)["state"], "not-started");
        Start(level);
        const Json chest = Ahead("ChestReward");
        EXPECT_EQ(chest.contains("coins"), level.ends_with("3")) << "behind the last level only";
        AnswerAll();
        const int earned = 10 * int(session["coins_calculator"]["correct_score"]);
        coins += earned * (1 + int(session["available_bonusses"]["completion_multiplier"])) +
                 int(session["available_bonusses"]["one_time_bonus"]) +
                 (chest.contains("coins") ? int(chest["coins"]) : 0);
        EXPECT_EQ(Ahead("PlayerData")["total_coins"], coins) << "as much as the app has counted";
        EXPECT_EQ(Get("/v3/missions/" + level)["state"], "completed");
    }
    EXPECT_EQ(Ahead("PlayerData")["total_xp"], 3 * int(session["points_calculator"]["total_score"]));
    EXPECT_EQ(Ahead("PlayerData")["total_gems"], 1);
    EXPECT_EQ(Get("/v3/missions/sums/tafels")["is_completed"], true);
    EXPECT_TRUE(otherDevice.HearsOf("/v3/subjects/sums")) << "where the child may go on";

    Start("sums/tafels/1");
    AnswerAll();
    EXPECT_EQ(Ahead("PlayerData")["total_coins"], coins + 20) << "a second time earns no bonus";
}

struct PlayAgainTest : PlayTest {
    std::string Order() {  // by the last figures of their names
        std::string order;
        for (const Json& question : session["questions"]) order += question["id"].get<std::string>().back();
        return order;
    }
    std::string OrderAfterPlaying(const std::string& level) {
        Play(level);
        Start(level);
        return Order();
    }
    std::string WhoseAnswersMix() {
        std::string mixed;
        for (const Json& question : session["questions"]) mixed += question.contains("shuffle_answers") ? "?" : ".";
        return mixed;
    }
};

TEST_F(PlayAgainTest, AFinishedLevelAsksInAnotherOrderUnlessItTellsAStory) {
    Start("sums/tellen/2");
    EXPECT_EQ(Order(), "1234567890");
    const std::string again = OrderAfterPlaying("sums/tellen/2");
    EXPECT_NE(again, "1234567890");
    EXPECT_TRUE(std::ranges::is_permutation(again, std::string("1234567890")));
    EXPECT_EQ(OrderAfterPlaying("reading/voorleesverhalen/1"), "1234567890");

    LogIn("kuba", "rakieta");
    std::string ofTwoPassages = OrderAfterPlaying("reading/czytam-dluzej/1");
    EXPECT_NE(ofTwoPassages, "1234567890");
    for (char& number : ofTwoPassages) number = number > '0' && number < '6' ? 'a' : 'b';
    EXPECT_TRUE(ofTwoPassages == "aaaaabbbbb" || ofTwoPassages == "bbbbbaaaaa") << ofTwoPassages;
}

TEST_F(PlayAgainTest, WhoComesBackIsToldTheStoryAgainUpToTheLastOpenQuestion) {
    const std::string level = "reading/voorleesverhalen/1";  // its pages are 1, 2, 5, 6 and 8
    const auto answerAllBut = [this](const std::string& open) {
        for (const Json& question : session["questions"])
            if (open.find(question["id"].get<std::string>().back()) == open.npos) Send(Form(question, true, false));
    };
    Start(level);
    answerAllBut("4890");
    Start(level);
    EXPECT_EQ(Order(), "12456890");
    answerAllBut("4");
    Start(level);
    EXPECT_EQ(Order(), "124");
    const int coins = Coins();
    AnswerAll();
    EXPECT_EQ(Get("/v3/missions/" + level)["state"], "completed");
    EXPECT_EQ(Coins() - coins, 2 * 3 * 2 + int(session["available_bonusses"]["one_time_bonus"])) << "as the app counts";
}

TEST_F(PlayAgainTest, AnswersMixUnlessTheyAreInOrderOrTheAuthorLooksAtThem) {
    const std::string level = "sums/tellen/2";  // the last question offers "both"
    Start(level);
    EXPECT_EQ(WhoseAnswersMix(), ".??.??..?.");
    AnswerAll();
    ahead = Json::parse(Ask("POST", "/v3/missions/" + level + "/preview").body)["_pre_fetched_data_"];
    session = Ahead("MissionSession");
    EXPECT_EQ(WhoseAnswersMix() + Order(), "..........1234567890");
    Start("sums/plus-en-min/3");
    EXPECT_EQ(WhoseAnswersMix(), "??...?????") << "typed answers have no places";
}

TEST_F(PlayTest, AUnitCountsInEveryWayBehindTheAnswersThatAreWritten) {
    Start("clock/klokkenfilm/3");
    const Json answers = session["questions"][0]["answers"];
    const auto has = [&](const std::string& text) {
        return std::ranges::any_of(answers, [&](const Json& answer) { return answer["answer"] == text; });
    };
    EXPECT_TRUE(answers[0]["is_preferred"]);
    EXPECT_TRUE(has("60 min") && has("zestig min")) << answers;
    EXPECT_FALSE(has("60 uur")) << answers;
}

TEST(QuestionsTest, ANounNeedsItsCapitalBesideANumberToo) {
    Units units;
    units.Add({"… Minuten", "… min"});
    const auto isRight = [&](const std::string& typed, const std::vector<std::string>& written) {
        Json question = {{"no_feedback", true}, {"answers", Json::array()}};
        for (const std::string& answer : written) question["answers"].push_back({{"answer", answer}});
        return IsTrulyRight({{"is_correct", "True"}, {"answer", typed}}, question, units);
    };
    EXPECT_TRUE(isRight("60 Minuten", {"60 Minuten"}));
    EXPECT_TRUE(isRight("60 min", {"60 Minuten"}));
    EXPECT_FALSE(isRight("60 minuten", {"60 Minuten"}));
    EXPECT_TRUE(isRight("60 minuten", {"60", "60 Minuten"})) << "only the number was asked";
}

TEST_F(PlayTest, PassagesComeWithTheirPictures) {
    Start("earth/land-en-zee/3");
    const std::string passage = Ahead("QuestionTextSnippet")["snippet"];
    EXPECT_NE(passage.find("<img src=\"" + backend.Address() + "/art/"), passage.npos) << passage;
}

TEST_F(PlayTest, WhereKelmoCheersForADictatedWordNoSecondOneStandsOnTheCard) {
    Start("animals/dieren-om-je-heen/1");  // its second question has a fact for everybody
    EXPECT_TRUE(session["questions"][1]["avatar_visible"]);
    Start("spelling/dictee/1");  // and here, the ninth
    EXPECT_FALSE(session["questions"][8]["avatar_visible"]);
}

TEST_F(PlayTest, MarksTellWhatIsNewAndWhatIsBeingTriedOut) {
    const auto tile = [this](const std::string& page, const char* list, const std::string& id) {
        const Json node = Get(page);
        for (const Json& part : node[list])
            if (part["id"] == id) return part;
        throw std::runtime_error("no " + id);
    };
    const auto isNew = [&] {
        return std::array{Get("/v3/missions/sums/tafels-2-5-10")["is_new"],
                          tile("/v3/subjects", "subjects", "sums")["is_new"],
                          tile("/v3/subjects/sums", "categories", "medior")["is_new"]};
    };
    EXPECT_EQ(isNew(), (std::array<Json, 3>{true, true, true}));
    EXPECT_EQ(Get("/v3/missions/sums/tafels")["is_new"], false);
    EXPECT_EQ(Get("/v3/missions/english/speak-up")["is_beta"], true);
    Play("sums/tafels-2-5-10/1");
    EXPECT_EQ(isNew(), (std::array<Json, 3>{false, true, true})) << "the child knows it, but not the other two";
    backend.Step(24h * 17);
    LogIn("sem", "raket");
    EXPECT_EQ(isNew(), (std::array<Json, 3>{false, false, false}));
}

TEST_F(PlayTest, TipsAreWhatToGoOnWithWhatWasHardAndSomethingNew) {
    const auto tips = [this] {
        std::set<std::string> names;
        const Json node = Get("/v3/featured");
        for (const Json& link : node["trainer_urls"]) names.insert(link["href"]);
        return names;
    };
    EXPECT_EQ(tips().size(), 2u) << "nothing has been hard yet";
    Start("clock/tijdrekenen/1");
    for (int i = 0; i < 3; ++i) Send(Form(session["questions"][i], false, false));
    AnswerAll();
    EXPECT_TRUE(tips().contains("/v3/missions/clock/tijdrekenen"));
    EXPECT_EQ(tips().size(), 3u);
    Play("clock/tijdrekenen/1");
    EXPECT_EQ(tips().size(), 2u) << "it was no longer hard";

    LogIn("noor", "kikker");
    EXPECT_FALSE(tips().contains("/v3/missions/sums/tafels-2-5-10")) << "that is new, but for older children";
}

struct AllDoneTest : PlayTest {
    void FinishAllFor(std::string_view age) {
        Database database(DatabaseFile());
        database.Transact([&] {
            for (const Subject& subject : Kelmo::SchoolsOfTests().front().subjects)
                for (const Mission& mission : subject.missions)
                    for (LevelRef level{&mission, 1}; level.number <= std::ssize(mission.levels); ++level.number)
                        if (mission.segment == age)
                            database.Run("INSERT INTO progress SELECT id, ?, ? FROM account",
                                         {level.Name(), std::string(level->questions.size(), '1')});
        });
    }
};

TEST_F(AllDoneTest, WhoHasFinishedTheMissionsOfItsAgeGoesOnWithThoseOfOlderChildren) {
    FinishAllFor("medior");
    const std::string tip = Get("/v3/featured")["trainer_urls"][0]["href"];
    EXPECT_EQ(Kelmo::SchoolsOfTests().front().FindMission(tip.substr(tip.find("missions/") + 9))->segment, "senior");
}

TEST_F(AllDoneTest, WhoHasFinishedEverythingIsLedThroughTheMissionsOfItsAgeAgain) {
    for (const char* age : {"junior", "medior", "senior"}) FinishAllFor(age);
    std::set<std::string> led;
    for (std::string mission = "/v3/missions/sums/tafels"; led.insert(mission).second && led.size() < 6;) {
        const std::string last = Get(mission)["quiz_urls"].back()["href"];
        Start(last.substr(std::string("/v3/missions/").size()));
        Send(Form(session["questions"][0], true, false));
        mission = session["next_mission"]["href"];
    }
    EXPECT_EQ(led.size(), 6u);
}

TEST_F(PlayTest, AnAdventureIsAGroupThatPaysOnceWhenAllOfItIsDone) {
    const Json page = Get("/v3/subjects/sums")["categories"][1];
    EXPECT_EQ(page["href_type"], "ContentNavigationNode");
    const Json tile = Get(page["href"])["categories"][0];
    const Json adventure = Get(tile["href"]);
    const int reward = Get(adventure["reward_url"])["coins"];
    int coins = 0;
    for (int times = 0; times < 2; ++times)
        for (const Json& mission : adventure["trainer_urls"])
            for (const char* level : {"/1", "/2", "/3"}) {
                coins = Coins();
                Play(mission["href"].get<std::string>().substr(std::string("/v3/missions/").size()) + level);
                const bool isLast = times == 0 && mission == adventure["trainer_urls"].back() && level[1] == '3';
                EXPECT_EQ(Coins() - coins, times ? 20 : 50 + (level[1] == '3' ? 50 : 0) + (isLast ? reward : 0));
            }
    EXPECT_EQ(Get(page["href"])["categories"][0]["is_completed"], true);
    EXPECT_NE(Get("/v3/messages").dump().find(tile["title"].get<std::string>()), std::string::npos);
}

TEST_F(PlayTest, ABreakCostsNoBonus) {
    Start("sums/tafels/1");
    for (int i = 0; i < 4; ++i) Send(Form(session["questions"][i], true, false) + (i == 3 ? "&is_skipped=True" : ""));
    Start("sums/tafels/1");
    EXPECT_EQ(session["available_bonusses"]["one_time_bonus"], 10 + 3 * 2) << "so much the app adds to the new answers";
    AnswerAll();
    EXPECT_EQ(Coins(), 9 * 2 + 9 * 2 + 10);
}

TEST_F(PlayTest, WhatTwoDevicesHaveAnsweredIsJoined) {
    Start("sums/tafels/1");
    const Json first = session;
    Start("sums/tafels/1");
    for (int i = 0; i < 4; ++i) Send(Form(session["questions"][i], true, false));
    session = first;
    Send(Form(session["questions"][9], true, false));
    Start("sums/tafels/1");
    EXPECT_EQ(session["questions"].size(), 5u);
    session = first;
    for (int i = 4; i < 9; ++i) Send(Form(session["questions"][i], true, false));
    EXPECT_EQ(Get("/v3/missions/sums/tafels/1")["state"], "completed");
}

TEST_F(PlayTest, AnAnswerCountsOnceHoweverOftenItComesAndOnlyWithItsHash) {
    EXPECT_EQ(AnswerHash("abc12315000demo-secret"), "0GZu9ome") << "what the app makes of the same text";
    Start("sums/tafels/1");
    const Json questions = session["questions"];
    const std::string first = Form(questions[0], true, false);
    backend.Misbehave({.path = "/v3/sessions/*/answers", .kind = Fault::Kind::Lose});
    EXPECT_NE(Send(first).error, "");
    backend.Stop();
    backend.Start();
    EXPECT_EQ(Send(first).code, 200);
    EXPECT_EQ(Ahead("PlayerData")["total_coins"], 2);

    std::string forged = Form(questions[1], true, false);
    forged.replace(forged.find("completed=0"), 11, "completed=1");
    EXPECT_EQ(Send(forged).code, 400);
    EXPECT_EQ(Send(Form({{"id", "sums/plus-en-min/1/1"}}, true, false)).code, 400);
    EXPECT_EQ(Send(Form(questions[1], false, false)).code, 200);
    EXPECT_EQ(Ahead("PlayerData")["total_coins"], 2);

    Start("sums/tafels/1");
    EXPECT_EQ(session["questions"].size(), 9u) << "goes on where the child stopped";
    EXPECT_FLOAT_EQ(session["session"]["percent_completed_ratio"], 0.1f);
    LogIn("fenna", "panda");
    EXPECT_EQ(Send(Form(questions[2], true, false)).code, 404) << "another child's mission";
}

TEST_F(PlayTest, AQuestionPaysOnceAndTheMarksAloneFinishALevel) {
    const auto coins = [this] { return Get("/v3/player")["total_coins"]; };
    const auto state = [this] { return Get("/v3/missions/sums/tafels/1")["state"]; };
    Start("sums/tafels/1");
    const Json questions = session["questions"];
    const auto repeatTheFirst = [&] {
        for (const std::string& form : {Form(questions[0], true, false, "1"), Form(questions[0], true, true, "2"),
                                        Form(questions[0], true, false, "3") + "&extra=1"})
            EXPECT_EQ(Send(form).code, 200);
    };
    repeatTheFirst();
    EXPECT_EQ(Send(Form(questions[1], false, true)).code, 200);
    EXPECT_EQ(coins(), 2);
    EXPECT_EQ(state(), "in-progress");

    const Json onFirstDevice = session;
    Start("sums/tafels/1");
    const Json onSecondDevice = std::exchange(session, onFirstDevice);
    for (const Json& question : questions) Send(Form(question, true, false));
    EXPECT_EQ(state(), "completed") << "though the app never said so";
    EXPECT_EQ(coins(), 50);
    repeatTheFirst();
    EXPECT_EQ(coins(), 50);

    session = onSecondDevice;
    AnswerAll();
    EXPECT_EQ(coins(), 50 + 9 * 2) << "like a second time, without the bonus";
}

TEST_F(PlayTest, WhatIsSkippedLeadsOnAndEarnsNothing) {
    Start("sums/tafels/1");
    const std::size_t count = session["questions"].size();
    EXPECT_EQ(Send(Form(session["questions"][0], true, false) + "&is_skipped=True").code, 200);
    EXPECT_EQ(Get("/v3/player")["total_coins"], 0);
    Start("sums/tafels/1");
    EXPECT_EQ(session["questions"].size(), count - 1);
}

TEST_F(PlayTest, AnAnswerThatTheDatabaseCannotTakeIsAskedForAgain) {
    Start("sums/tafels/1");
    const std::string form = Form(session["questions"][0], true, false);
    Database other(DatabaseFile());
    other.Run("CREATE TRIGGER fault BEFORE INSERT ON progress BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
    EXPECT_EQ(Send(form).code, 503);
    EXPECT_EQ(Get("/v3/player")["total_coins"], 0) << "half an answer is none";
    other.Run("DROP TRIGGER fault");
    EXPECT_EQ(Send(form).code, 200);
    EXPECT_EQ(Ahead("PlayerData")["total_coins"], 2);
}

}  // namespace
}  // namespace Backend
