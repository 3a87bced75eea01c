#include "backend/backend_test.h"
#include "engine/crypto/crypto.h"

#include <arpa/inet.h>

#include <fstream>
#include <future>

namespace Backend {
namespace {

TEST_F(BackendTest, MisbehavesAsOrderedAndThenNoMore) {
    using Kind = Fault::Kind;
    const std::string whole = Ask("GET", "/v3/init").body;
    backend.Misbehave({.path = "/v3/*", .kind = Kind::Refuse});
    backend.Misbehave({.path = "/v3/*", .kind = Kind::Lose});
    backend.Misbehave({.path = "/v3/init", .kind = Kind::Cut});
    backend.Misbehave({.count = 2, .kind = Kind::Answer, .status = 503, .body = "<html>"});
    for (int i = 0; i < 3; ++i) EXPECT_NE(Ask("GET", "/v3/init").error, "");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Ask("GET", "/v3/init").code, 503);
    EXPECT_EQ(Ask("GET", "/v3/init").body, whole);
    EXPECT_EQ(Ask("POST", "/misbehave", "kind=refuse").code, 404) << "unless it was started for that";
}

TEST_F(BackendTest, PushesReachTheirOwnChild) {
    const std::string url = "ws" + backend.Address().substr(4) + "/nl/push/";
    LogIn("sem", "raket");
    Ears sem(url + token + "/device1");
    EXPECT_EQ(sem.Next(), "WssWelcome");
    LogIn("noor", "kikker");
    Ears noor(url + token + "/device2"), stranger(url + "nobody/device3");
    EXPECT_EQ(noor.Next(), "WssWelcome");
    EXPECT_EQ(stranger.Next(), "Unauthorized");

    EXPECT_EQ(Ask("POST", "/v3/profile/grade", "grade_id=5").code, 200);
    EXPECT_EQ(noor.Next(), "Grade_Change");
    EXPECT_EQ(Get("/v3/me")["segmentation"], "medior");
    noor.socket->Send("nonsense");
    noor.socket->Send(R"({"node_id": "/ping", "msg": {"id": 7}})");
    EXPECT_EQ(noor.Next(), "WSS_Pong");
    backend.Push(Get("/v3/me")["id"], {{"type", "UserNotification"}});
    EXPECT_EQ(noor.Next(), "UserNotification");
    sem.socket->Send(R"({"node_id": "/ping"})");
    EXPECT_EQ(sem.Next(), "WSS_Pong") << "and nothing of what Noor was told";
}

TEST_F(BackendTest, APictureThatIsDrawnAnewHasAnotherAddress) {
    LogIn("sem", "raket");
    const std::string before = Get("/v3/me")["avatar_url"], folder = "/art/";
    const std::size_t begin = before.find(folder) + folder.size();
    const std::filesystem::path art = backend.Settings().data / "art",
                                file = art / before.substr(begin, before.find('?') - begin);
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << "<svg/>";
    backend.Settings().art = art;
    Restart();
    const std::string after = Get("/v3/me")["avatar_url"];
    EXPECT_NE(after.substr(backend.Address().size()), before.substr(begin - folder.size()));
    EXPECT_EQ(Ask("GET", after.substr(backend.Address().size())).body, "<svg/>");
}

TEST_F(BackendTest, NonsenseIsRefusedAndHurtsNobody) {
    LogIn("noor", "kikker");
    const std::string long_(100'000, '%');
    for (const char* path :
         {"/", "//", "/nl", "/nl/", "/%00", "/art/../kelmo.svg", "/art/kelmo/..", "/art/../../CMakePresets.json",
          "/fonts/..", "/login/..", "/speech/nl/", "/v3/missions/sums/tafels/99999999999",
          "/v3/missions/sums/tafels/-1"})
        EXPECT_GE(Ask("GET", path).code, 400) << path;
    for (const std::string& body :
         {long_, std::string("\0\xff=\xff", 4), std::string("grade_id=&&&=&=1"), std::string("{")})
        for (const char* path :
             {"/oauth2/token", "/v3/profile/grade", "/v3/sessions/x/answers", "/login/password", "/v3/exceptions"})
            EXPECT_GE(Ask("POST", path, body).code, 400) << path;
    EXPECT_EQ(Ask("SOCKET", "/ping").code, 404) << "is for websockets only";
    EXPECT_EQ(Get("/v3/me")["display_name"], "Noor");
}

TEST_F(BackendTest, EndlessBracketsAndFieldsHurtNobody) {
    const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    headers["Authorization"] = "Basic " + Engine::ToBase64(backend.ClientId() + ":" + backend.ClientSecret());
    EXPECT_EQ(Ask("POST", "/v3/exceptions", R"({"error":)" + nested(200'000) + "}").code, 400);
    std::string fields;
    for (int i = 0; i < 5000; ++i) fields += std::to_string(i) + "=&";
    EXPECT_EQ(Ask("POST", "/login/guest", fields).code, 413);

    LogIn("noor", "kikker");
    Ears noor(SocketUrl());
    EXPECT_EQ(noor.Next(), "WssWelcome");
    noor.socket->Send(R"({"node_id": "/ping", "msg": {"id":)" + nested(30'000) + "}}");
    noor.socket->Send(R"({"node_id": "/ping"})");
    EXPECT_EQ(noor.Next(), "WSS_Pong");
    noor.socket->Send(nested(200'000));
    EXPECT_TRUE(noor.IsHungUpOn());
    EXPECT_EQ(Ask("GET", "/check").code, 200);
}

TEST_F(BackendTest, WhatIsTypedBecomesTextWhateverBytesAreSent) {
    LogIn("marit", "vuurtoren");
    const std::string child = Get("/v3/parent/home")["children"][0]["id"];
    Ask("POST", "/v3/parent/children/" + child + "/login",
        "parent_password=vuurtoren&new_password=kikker&new_password_repeat=kikker&username=a%ff%00%07b%c3%a9");
    const std::string stored = Database(DatabaseFile()).Run("SELECT username FROM account WHERE id = ?", {child})[0]
                                   .Text("username");
    EXPECT_EQ(stored, "a\uFFFDb\u00e9");
}

TEST_F(BackendTest, StrangersAreTurnedAway) {
    const std::pair<TextMap, int> cases[] = {
        {{{"Host", "rebound.example"}}, 403},
        {{{"Host", "127.0.0.1.rebound.example"}}, 403},
        {{{"Host", "localhost:1@rebound.example"}}, 403},
        {{{"Origin", "https://other.example"}}, 403},
        {{{"Origin", "http://127.0.0.1:1"}}, 403},
        {{{"Origin", "null"}}, 403},
        {{{"Origin", backend.Address()}}, 200},
        {{{"Host", "localhost:8090"}}, 200},
    };
    for (const auto& [shown, code] : cases) {
        headers = shown;
        EXPECT_EQ(Ask("POST", "/login/guest").code, code) << shown.begin()->second;
    }
    const auto mode = std::filesystem::status(DatabaseFile().parent_path()).permissions();
    EXPECT_EQ(mode, std::filesystem::perms::owner_all) << "names, addresses and passwords lie there";

    headers = {};
    token = "unknown";
    Ears stranger(SocketUrl());
    EXPECT_EQ(stranger.Next(), "Unauthorized");
    EXPECT_TRUE(stranger.IsHungUpOn());
}

// A connection that says what it is given, and reads only when it is asked to.
class SilentPeer {
public:
    SilentPeer(const std::string& server, const std::string& words) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(std::stoi(server.substr(server.rfind(':') + 1))),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        const timeval patience{.tv_sec = 10};
        setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        EXPECT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        send(line, words.data(), words.size(), MSG_NOSIGNAL);
    }
    ~SilentPeer() { close(line); }

    ssize_t Read() const {
        char bytes[1 << 16];
        return recv(line, bytes, sizeof bytes, 0);
    }
    bool IsHungUpOn() const {
        ssize_t count;
        while ((count = Read()) > 0) {}
        return count == 0 || errno == ECONNRESET;
    }

private:
    const int line = socket(AF_INET, SOCK_STREAM, 0);
};

TEST_F(BackendTest, WhoeverSaysOrReadsNothingIsHungUpOn) {
    LogIn("noor", "kikker");
    const std::string upgrade = "GET /push/" + token + "/device HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\n"
                                "Upgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: a2V5\r\n\r\n";
    const SilentPeer deaf(backend.Address(), upgrade);
    ASSERT_GT(deaf.Read(), 0);
    const std::string id = Get("/v3/me")["id"];
    for (int i = 0; i < 40; ++i) backend.Push(id, {{"type", std::string(300'000, 'a')}});
    EXPECT_TRUE(deaf.IsHungUpOn());

    backend.Settings().idleLimit = 200ms;
    Restart();
    for (const std::string& words : {std::string(), std::string("GET /check HT"), upgrade})
        EXPECT_TRUE(SilentPeer(backend.Address(), words).IsHungUpOn()) << words;
}

// ---- What features build on

void Ring(Visit& visit) { visit.Push(visit.account.id, {{"type", "Ring for " + visit.account.name}}); }

Reply SetAlarm(Visit& visit) {
    visit.database.Run("INSERT INTO alarm (account) VALUES (?)", {visit.account.id});
    visit.Push(visit.account.id, {{"type", "Set"}});
    visit.After(10s, Ring);
    if (visit.names[0] == "throw") throw std::logic_error("as the test has ordered");
    return visit.names[0] == "refuse" ? Refuse(400, "no", "No.") : Give({{"type", "Done"}});
}

void SayGoodbye(Visit& visit, const SocketClosed&) { visit.Push(visit.account.id, {{"type", "Goodbye"}}); }

Feature AlarmsFeature() {
    return {.name = "alarms",
            .steps = {"CREATE TABLE alarm (account INTEGER)"},
            .addresses = {{"POST", "/alarm/*", For::User, SetAlarm},
                          {"GET", "/alarm/*", For::User, SetAlarm},
                          {"SOCKET", "/alarm/*", For::User, SetAlarm}},
            .listeners = {SayGoodbye}};
}

TEST_F(BackendTest, AVisitHappensWholeOrNotAtAll) {
    backend.Add(AlarmsFeature());
    Restart();
    LogIn("noor", "kikker");
    Ears noor(SocketUrl());
    EXPECT_EQ(noor.Next(), "WssWelcome");
    for (const char* method : {"POST", "GET"}) {
        EXPECT_EQ(Ask(method, "/alarm/refuse").code, 400);
        EXPECT_EQ(Ask(method, "/alarm/throw").code, 500);
    }
    noor.socket->Send(R"({"node_id": "/alarm/refuse"})");
    noor.socket->Send(R"({"node_id": "/alarm/set"})");
    EXPECT_EQ(noor.Next(), "Set");
    EXPECT_EQ(noor.Next(), "Done");
    EXPECT_EQ(Database(DatabaseFile()).Run("SELECT * FROM alarm").size(), 1u);

    backend.Step(9999ms);
    noor.socket->Send(R"({"node_id": "/ping"})");
    EXPECT_EQ(noor.Next(), "WSS_Pong");
    backend.Step(1ms);
    EXPECT_EQ(noor.Next(), "Ring for Noor");
    EXPECT_EQ(Ears(SocketUrl()).Next(), "WssWelcome");
    EXPECT_EQ(noor.Next(), "Goodbye") << "of the other socket, and no second ring";
}

static Reply FillDisk(Visit& visit) {
    visit.database.Run("PRAGMA max_page_count = 1");  // what there is stays, and no more is added
    visit.database.Run("CREATE TABLE more AS SELECT zeroblob(1000000)");
    return Give({});
}

TEST_F(BackendTest, AFullDiskIsNamedInTheLanguageOfWhoeverAsks) {
    backend.Add({.name = "fill", .addresses = {{"GET", "/fill", For::Anybody, FillDisk}}});
    Restart();
    for (const auto& [language, word] : {std::pair("nl", "vol"), {"pl", "pełna"}, {"de", "kein Platz"}}) {
        const HttpReply reply = Ask("GET", std::string("/") + language + "/fill");
        EXPECT_EQ(reply.code, 503);
        const Json error = Json::parse(reply.body)["error"];
        EXPECT_EQ(error["type"], "disk_full");
        EXPECT_NE(std::string(error["message"]).find(word), std::string::npos) << error;
    }
}

TEST_F(BackendTest, ReadsWhileAnotherProgramWrites) {
    LogIn("noor", "kikker");
    Database other(DatabaseFile());
    other.Transact([&] {
        other.Run("DELETE FROM key WHERE digest = ''");
        EXPECT_EQ(Ask("GET", "/login").code, 200);
        EXPECT_EQ(Ask("GET", "/v3/me").code, 200);
        EXPECT_EQ(Post("/v3/profile/grade", "grade_id=5"), 503);
    });
    EXPECT_EQ(Post("/v3/profile/grade", "grade_id=5"), 200);
}

TEST_F(BackendTest, ACopyTakesThePlaceOfADatabaseThatIsDamagedEmptyOrGone) {
    const auto damage = [this] {
        std::fstream(DatabaseFile(), std::ios::in | std::ios::out).seekp(4096) << std::string(8192, 'x');
    };
    const std::function<void()> harms[] = {damage, [this] { std::filesystem::resize_file(DatabaseFile(), 0); },
                                           [this] { std::filesystem::remove(DatabaseFile()); }};
    LogIn("noor", "kikker");
    const std::string early = token;
    backend.Step(1min);
    for (const auto& harm : harms) {
        LogIn("sem", "raket");
        backend.Stop();
        harm();
        backend.Start();
        EXPECT_EQ(Ask("GET", "/v3/me").code, 401) << "came after the copy";
        token = early;
        EXPECT_EQ(Ask("GET", "/v3/me").code, 200);
    }

    backend.Stop();
    const std::filesystem::path copy = DatabaseFile().replace_filename("backend-copy.db");
    const std::function<void()> losses[] = {[&] { damage(), std::filesystem::remove(copy); },
                                            [&] { std::filesystem::remove(DatabaseFile()), std::ofstream(copy); }};
    for (const auto& lose : losses) {
        lose();
        try {
            backend.Start();
            FAIL() << "all accounts would be gone";
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(DatabaseFile()), std::string::npos);
        }
    }
}

TEST(ClockTest, CallsByItselfInTheOrderOfTime) {
    std::string calls;
    std::promise<void> done;
    Clock clock(std::nullopt);
    clock.After(1h, [&] { calls += "never "; });
    clock.After(5ms, [&] {
        clock.After(10ms, [&] {
            calls += "second";
            done.set_value();
        });
        calls += "first ";
    });
    ASSERT_EQ(done.get_future().wait_for(10s), std::future_status::ready);
    EXPECT_EQ(calls, "first second");
}

TEST(MigrateTest, TakesEachStepOnceAndAllOrNone) {
    Database database(":memory:");
    Feature alarms = AlarmsFeature();
    Migrate(database, {alarms});
    database.Run("INSERT INTO alarm VALUES (7)");

    alarms.steps.push_back("ALTER TABLE alarm ADD volume INTEGER DEFAULT 3");
    EXPECT_THROW(Migrate(database, {alarms, {.name = "broken", .steps = {"NONSENSE"}}}), Engine::DatabaseError);
    for (int i = 0; i < 2; ++i) Migrate(database, {{.name = "new", .steps = {"CREATE TABLE a (b)"}}, alarms});
    EXPECT_EQ(database.Run("SELECT volume FROM alarm WHERE account = 7").at(0).Int("volume"), 3);
    EXPECT_THROW(Migrate(database, {AlarmsFeature()}), std::runtime_error) << "an older version";
}

TEST_F(BackendTest, OpensAFolderFromBeforeThereWereSteps) {
    backend.Stop();
    std::filesystem::remove(DatabaseFile());
    {
        Database old(DatabaseFile());
        old.Run("CREATE TABLE account (id INTEGER PRIMARY KEY, username TEXT UNIQUE, password TEXT, name TEXT, "
                "language TEXT, avatar TEXT, grade INTEGER, is_guest INTEGER, coins INTEGER, xp INTEGER, gems INTEGER, "
                "gem_index INTEGER, gem_progress INTEGER, gem_day INTEGER)");
        old.Run("CREATE TABLE progress (account INTEGER, level TEXT, marks TEXT, PRIMARY KEY (account, level))");
        old.Run("INSERT INTO account VALUES (1, 'ada', ?, 'Ada', 'nl', 'amina', 5, 0, 50, 20, 0, 0, 0, 0)",
                {HashPassword("vlinder")});
        old.Run("INSERT INTO progress VALUES (1, 'sums/tafels/1', '1111111111')");
    }
    backend.Start();
    LogIn("ada", "vlinder");
    EXPECT_EQ(Get("/v3/player")["total_coins"], 50);
    EXPECT_EQ(Get("/v3/missions/sums/tafels/1")["state"], "completed");
}

}  // namespace
}  // namespace Backend
