#include "backend/backend_test.h"

namespace Backend {

namespace {

struct CardBoardTest : PlayTest {
    const std::string board = "/v3/card-missions/de-tafeldraak";

    Json Post(const std::string& href, const std::string& form = "dummy=dummy") {
        const HttpReply reply = Ask("POST", href, form);
        EXPECT_EQ(reply.code, 200) << reply.body;
        Json node = Json::parse(reply.body);
        ahead = node["_pre_fetched_data_"];
        return node;
    }

    std::string CardOf(const std::string& type) {
        const Json node = Get(board);
        for (const Json& link : node["card_urls"])
            if (Get(link["href"])["card_type"] == type) return link["href"];
        return "/no/" + type;
    }

    void Begin(const std::string& type, const std::string& mode = "") {
        session = Post(CardOf(type) + "/start", "play_mode=" + mode);
        question = Ahead("QuizCardSession")["questions"][0]["id"];
    }

    // Each is sent twice, as by an app that has not heard the reply. True when the card has ended.
    bool Answer(bool isRight, const std::string& more = "") {
        const Json action = session["answer_question"];
        const std::string form = "turn=" + std::string(action["params"]["turn"]) + "&question_id=" + question +
                                 "&is_correct=" + (isRight ? "True" : "False") + more;
        Post(action["href"], form);
        session.update(Post(action["href"], form));
        return session["session"]["ended"];
    }

    void Play(const std::string& type) {
        Begin(type);
        while (!Answer(true)) {}
    }

    void PlayUntilBoss() {
        for (const char* type : {"onboarding", "play_x_questions", "x_correct_answers"}) Play(type);
        Post(CardOf("money_card") + "/end");
        for (const char* type : {"x_correct_in_a_row", "one_shot"}) Play(type);
    }

    std::string question;
};

TEST_F(CardBoardTest, PaysEachCardAndEachAnswerOnceHoweverOftenTheyCome) {
    Play("onboarding");
    EXPECT_EQ(Coins(), 6);

    const std::string money = CardOf("money_card");
    for (int times = 0; times < 2; ++times) {
        Post(money + "/end");
        EXPECT_EQ(Ahead("MoneyCard")["status"], "completed");
        EXPECT_EQ(Ahead("CardMissionNode")["new_cards"][0]["href"], board + "/4");
        EXPECT_EQ(Coins(), 16);
    }
    EXPECT_EQ(Ask("POST", CardOf("x_correct_answers") + "/end").code, 400);
    EXPECT_EQ(Ask("POST", CardOf("x_correct_answers") + "/skip").code, 404);

    session = Post(board + "/0/start");
    question = Ahead("QuizCardSession")["questions"][0]["id"];
    while (!Answer(true)) {}
    EXPECT_EQ(Coins(), 16) << "a card that is over pays nothing";
    EXPECT_EQ(Get(board)["card_urls"].size(), 3u);
}

TEST_F(CardBoardTest, SendsNewQuestionsWhenTheyRunOut) {
    Play("onboarding");
    Begin("x_correct_answers");
    std::set<std::string> asked;
    const Json ahead = Ahead("QuizCardSession");
    for (const Json& each : ahead.at("questions")) {
        EXPECT_FALSE(session.contains("questions"));
        question = *asked.insert(each["id"]).first;
        EXPECT_FALSE(Answer(false));
    }
    EXPECT_EQ(session["questions"].size(), asked.size());
    for (const Json& next : session["questions"]) EXPECT_FALSE(asked.contains(next["id"])) << "there are others";
}

TEST_F(CardBoardTest, ABossFallsOnlyToEnoughRightAnswersAndPaysHalfWhenSkipped) {
    PlayUntilBoss();
    const std::string boss = CardOf("boss_card");
    EXPECT_EQ(Ask("POST", boss + "/skip", "play_mode=difficult").code, 400) << "it has not been met";
    Begin("boss_card", "difficult");
    EXPECT_EQ(session["session"]["correct_answer_gain"], 11);
    EXPECT_FALSE(Answer(true, "&am_i_winner=true"));
    EXPECT_TRUE(Answer(false, "&am_i_winner=false"));
    EXPECT_EQ(Get(boss)["can_skip"], true);

    Begin("timed");
    for (const bool isRight : {true, false, true, true}) Answer(isRight);
    backend.Step(1min);
    Post(session["end_card"]["href"]);
    EXPECT_EQ(Get(boss)["play_modes"][0]["coins"], 46);
    EXPECT_EQ(Get(boss)["play_modes"][1]["coins"], 66);

    const int coins = Coins();
    for (int times = 0; times < 2; ++times) Post(boss + "/skip", "play_mode=difficult");
    EXPECT_EQ(Coins(), coins + 33);
    EXPECT_EQ(Get(board)["boss_progress"]["earned_bonus_coins"], 0);
}

TEST_F(CardBoardTest, AgainstTheClockOnlyAsManyAnswersPayAsFitIn) {
    struct Hurry {
        const char *name, *password;
        std::chrono::seconds time;
        int fitting;
    };
    for (const Hurry& child : {Hurry{"sem", "raket", 20s, 20}, {"noor", "kikker", 90s, 60}}) {
        LogIn(child.name, child.password);
        PlayUntilBoss();
        Begin("timed");
        for (int i = 0; i < 70; ++i) Answer(true);
        const int coins = Coins();
        backend.Step(child.time);
        Post(session["end_card"]["href"]);
        EXPECT_EQ(Coins() - coins, child.fitting * (child.fitting + 1) / 2) << child.name;
    }
}

TEST_F(CardBoardTest, AClockThatIsSetBackMeanwhileChangesNothing) {
    PlayUntilBoss();
    Begin("timed");
    for (int i = 0; i < 4; ++i) Answer(true);
    const int coins = Coins();
    backend.Step(-1h);
    Post(session["end_card"]["href"]);
    EXPECT_EQ(Coins() - coins, 10);
}

TEST_F(CardBoardTest, IsFoundByTheSearch) {
    const Json hit = Get("/v3/search/own/tafeldraak")["search_results"][0];
    EXPECT_EQ(hit["href"], board);
    EXPECT_EQ(hit["type"], "CardMissionNode");
}

TEST_F(CardBoardTest, CountsAsAMissionThatIsDoneWhenItsCrownIsFull) {
    const std::string page = Get("/v3/subjects/sums")["categories"][1]["href"];
    const auto tile = [&] { return Get(page)["categories"][1]; };
    EXPECT_EQ(tile()["missions_count"], Get(tile()["href"])["trainer_urls"].size());
    EXPECT_EQ(tile()["missions_completed"], 0);
    Play("onboarding");
    Database(DatabaseFile()).Run("UPDATE card_board SET score = 100");
    EXPECT_EQ(tile()["missions_completed"], 1);
}

TEST_F(CardBoardTest, KeepsTheBoardsAndSessionsOfChildrenApart) {
    Play("onboarding");
    Begin("play_x_questions");
    LogIn("noor", "kikker");
    EXPECT_EQ(Get(board)["card_urls"][0]["href_type"], "OnboardingCard");
    EXPECT_EQ(Ask("POST", session["answer_question"]["href"], "turn=0&question_id=" + question).code, 404);
    EXPECT_EQ(Ask("POST", board + "/3/end").code, 404);
}

}  // namespace

}  // namespace Backend
