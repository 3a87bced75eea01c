#include "backend/backend_test.h"
#include "backend/live/jackpot.h"
#include "backend/live/room.h"

namespace Backend {
namespace {

TEST(LiveJackpot, IsSharedOutWhole) {
    const struct {
        int coins;
        std::vector<int> points, shares;
    } cases[] = {{100, {50}, {100}},
                 {100, {50, 40, 30, 20, 10}, {35, 20, 15, 15, 15}},
                 {200, {50, 40, 30, 20, 10, 5, 0}, {62, 40, 30, 17, 17, 17, 17}},
                 {101, {50, 50, 0}, {43, 43, 15}}};
    const std::vector percents{30, 20, 15};
    for (const auto& [coins, points, shares] : cases) EXPECT_EQ(Live::ShareJackpot(coins, points, percents), shares);
}

TEST(LiveRoom, OfEqualPointsTheQuickerAnswersWin) {
    Live::Room room;
    for (const auto& [name, points, thinking] :
         {std::tuple("Bliep", 10, 9000), {"Finn", 10, 7000}, {"Ida", 8, 1000}, {"Sem", 10, 7000}})
        room.seats.push_back({.name = name, .points = points, .thinking = thinking});
    room.Rank();
    std::string order;
    for (const Live::Seat& seat : room.seats) order += seat.name + " ";
    EXPECT_EQ(order, "Finn Sem Bliep Ida ");
    EXPECT_EQ(room.Winners(), "Finn & Sem");
}

struct LiveRoomTest : BackendTest {
    LiveRoomTest() {
        LogIn("sem", "raket");
        socket = Engine::Make<Engine::WebSocket>(Engine::WebSocket::Options{.url = SocketUrl()});
        socket->received.Add(*socket, [this](const std::string& text) { heard.push_back(Json::parse(text)["msg"]); });
        socket->Connect();
        Hear("WssWelcome");
    }

    // Skips what comes before it.
    Json Hear(const std::string& type) {
        for (int tries = 5000; tries > 0; --tries) {
            socket->Deliver();
            if (heard.empty()) std::this_thread::sleep_for(1ms);
            for (const Json& message : std::exchange(heard, {}))
                if (message["type"] == type) return message;
        }
        throw std::runtime_error("no " + type);
    }
    void Enter() {
        Ask("POST", room + "/join", "client_socket_id=phone");
        round = Hear("LiveBattleRoom")["current_round_id"];
        socket->Send(Json{{"action", "client_ready"}, {"node_id", room}}.dump(), nullptr);
        Hear("LiveBattleRoom_StartClient");
    }
    HttpReply Say(int question) {
        return Ask("POST", room + "/answers",
                   "is_correct=True&round_id=" + round + "&question_index=" + std::to_string(question));
    }
    bool Counts(int question) { return Json::parse(Say(question).body).at("counted"); }
    Json RoomOnTop() { return Get("/v3/live-battles")["rooms"][2]; }

    const std::string room = "/v3/live-battles/nl-medior-1";
    std::string round;
    Engine::Ref<Engine::WebSocket> socket;
    std::vector<Json> heard;
};

TEST_F(LiveRoomTest, OnlyItsPlayersAnswerOnceAndInTime) {
    const int xp = Get("/v3/player")["total_xp"];
    EXPECT_EQ(Say(0).code, 400);
    Enter();
    EXPECT_FALSE(Counts(0)) << "too early";
    backend.Step(6s);
    EXPECT_FALSE(Counts(1));
    EXPECT_TRUE(Counts(0));
    EXPECT_FALSE(Counts(0));
    EXPECT_EQ(Get("/v3/player")["total_xp"], xp + 3) << "as in a mission, and one for the first";
    EXPECT_NE(Diary().find("1/1"), std::string::npos) << Diary();

    backend.Step(10s);
    EXPECT_EQ(Hear("LiveBattleRoom_ShowQuestion")["current_question_index"], 0);
    EXPECT_EQ(Hear("LiveBattleRoom_ShowQuestion")["current_question_index"], 1);
    backend.Step(22s);
    EXPECT_FALSE(Counts(1)) << "too late";

    LogIn("fenna", "panda");
    EXPECT_EQ(Say(2).code, 400);
    EXPECT_EQ(Ask("POST", room + "/join").code, 404) << "it is for another age";
}

TEST_F(LiveRoomTest, TheHomeTellsOfAllRooms) {
    Enter();
    const Json lobby = Get("/v3/live-battles");
    int players = 0, coins = 0;
    for (const Json& tile : lobby["rooms"]) {
        players += tile["players_count"].get<int>();
        coins = std::max<int>(coins, tile["coins"]);
    }
    socket->Send(Json{{"action", "subscribe"}, {"node_id", "/live-channels/launch-pad"}}.dump(), nullptr);
    const Json news = Hear("LaunchPad_Update");
    EXPECT_EQ(news["players_count"], players);
    EXPECT_EQ(news["coins"], coins) << "nobody can win those of several";
}

TEST_F(LiveRoomTest, TheRoomInWhichAChildPlaysIsOnTopForTheOthers) {
    Enter();
    LogIn("finn", "vijver");
    EXPECT_EQ("/v3/live-battles/" + RoomOnTop()["id"].get<std::string>(), room);
}

TEST_F(LiveRoomTest, GoesOnWhenTheClockIsSetBack) {
    Enter();
    backend.Step(-1h);
    backend.Step(12s);  // nobody taps, and the countdown begins anew
    EXPECT_EQ(Hear("LiveBattleRoom_ShowQuestion")["current_question_index"], 0);
    EXPECT_TRUE(Counts(0));
}

TEST_F(LiveRoomTest, WhoeverGetsTheQuestionsIsNotAskedThemAgainSoon) {
    Enter();
    for (const auto& [name, password] : {std::pair("sem", "raket"), {"finn", "vijver"}}) {
        LogIn(name, password);
        const std::size_t questions = Get(room + "/rounds/" + round)["questions"].size();
        const std::string me = Get("/v3/me")["id"];
        EXPECT_EQ(Database(DatabaseFile()).Run("SELECT question FROM asked WHERE account = " + me).size(), questions)
            << name;
    }
}

TEST_F(LiveRoomTest, AChildWhoVanishesIsPaidOnceAndTheRoomComesToRest) {
    const int coins = Get("/v3/player")["total_coins"];
    Enter();
    backend.Step(6s);
    EXPECT_TRUE(Counts(0));
    backend.Step(100s);  // the second question waits for the child, the next ones only for robots
    const int share = [&] {
        const Json reward = Hear("LiveBattleRoom_Reward");
        for (const Json& player : reward["players"])
            if (player["display_name"] == "Sem") return player["coins"].get<int>();
        return 0;
    }();
    EXPECT_GT(share, 0);
    backend.Step(10min);
    EXPECT_EQ(Get("/v3/player")["total_coins"], coins + share);
    EXPECT_EQ(RoomOnTop()["sub_state"], "initial");
}

TEST_F(LiveRoomTest, ARoomThatAnOlderVersionHasStoredGoesOn) {
    Enter();
    Engine::Database(DatabaseFile().string())
        .Run("UPDATE live_room SET state = json_remove(state, '$.winner', '$.answered', '$.seats[0].listens')");
    EXPECT_EQ(Ask("GET", "/v3/live-battles").code, 200);
    backend.Step(6s);
    EXPECT_TRUE(Counts(0));
}

}  // namespace
}  // namespace Backend
