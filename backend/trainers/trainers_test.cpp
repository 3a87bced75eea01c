#include "backend/backend_test.h"

namespace Backend {
namespace {

struct TrainerTest : BackendTest {
    static Json Ahead(const Json& reply, const std::string& type) {
        for (const Json& item : reply["_pre_fetched_data_"])
            if (item["data"]["type"] == type) return item["data"];
        return nullptr;
    }

    Json Post(const Json& action, const std::string& form = "") {
        return Json::parse(Ask("POST", action["href"], form).body);
    }
};

TEST_F(TrainerTest, EachLanguageOffersBothGamesAndEachModeFeedsItsMonstersEvenly) {
    for (const auto& [username, password] : {std::pair("noor", "kikker"), {"hugo", "rakete"}, {"hania", "panda"}}) {
        LogIn(username, password);
        const Json games = Get("/v3/home")["learning_games"];
        ASSERT_EQ(games.size(), 2u);
        EXPECT_EQ(Get(games[0]["href"])["type"], "MultiplicationLearningGameMissionNode");
        const Json feeder = Get(games[1]["href"]);
        EXPECT_GE(feeder["quiz_urls"].size(), 8u);
        for (const Json& mode : feeder["_pre_fetched_data_"]) {
            const Json words = Ahead(Post(mode["data"]["start"]), "MissionSession")["questions"];
            std::map<std::string, int> portions;
            for (const Json& word : words) ++portions[word["answers"][0]["answer"]];
            EXPECT_EQ(words.size(), 20u);
            for (const auto& [group, count] : portions) EXPECT_NEAR(count, 20.0 / portions.size(), 0.7) << group;
        }
    }
}

TEST_F(TrainerTest, ABatchPaysOnceAndOnlyItsOwnChild) {
    LogIn("sem", "raket");
    const Json round = Post(Ahead(Get("/v3/trainers/bouncy-sums"), "QuizNode")["start"]);
    const std::string seven = Ahead(round, "MissionSession")["questions"][6]["id"];
    const auto answer = [](int number, const std::string& id, const char* isCorrect) {
        const std::string key = "&answers-" + std::to_string(number);
        return key + "-question_id=" + id + key + "-is_correct=" + isCorrect;
    };
    const std::string batch = "score=12" + answer(0, seven, "true") + answer(1, seven, "false") +
                              answer(3, seven, "true") + answer(4, "elsewhere", "true");
    const auto coinsIn = [](const Json& reply) { return Ahead(reply, "PlayerData")["total_coins"].get<int>(); };

    const int before = coinsIn(Get("/v3/home"));
    EXPECT_EQ(coinsIn(Post(round["batch_answer_question"], batch)), before + 2);
    EXPECT_TRUE(Database(DatabaseFile()).Run("SELECT * FROM trainer_round").empty()) << "it is not kept for ever";
    Restart();
    EXPECT_EQ(coinsIn(Post(round["batch_answer_question"], batch)), before + 2);
    EXPECT_EQ(Diary(), "sums 3/2 ");
    LogIn("noor", "kikker");
    EXPECT_EQ(Ask("POST", round["batch_answer_question"]["href"], batch).code, 404);
}

TEST_F(TrainerTest, ARoundThatBeganWithoutANetworkIsPaidOnceToo) {
    LogIn("sem", "raket");
    const Json start = Ahead(Get("/v3/trainers/bouncy-sums"), "QuizNode")["start"];
    for (const char* time : {"first", "again"}) {
        Post(start, "played_round=of-the-app&answers-0-question_id=7&answers-0-is_correct=true");
        EXPECT_EQ(Diary(), "sums 1/1 ") << time;
    }
}

}  // namespace
}  // namespace Backend
