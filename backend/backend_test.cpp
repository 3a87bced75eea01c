#include "backend/server/secrets.h"
#include "engine/http/http.h"
#include "engine/websocket/websocket.h"
#include "testing/local_backend.h"
#include "testing/temp_folder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <thread>

namespace Backend {
namespace {

using Engine::HttpReply;
using Kelmo::LocalBackend;

// A child at a device of its own: talks to the server over real sockets.
struct BackendTest : testing::Test {
    HttpReply Ask(const std::string& method, const std::string& path, const std::string& body = "") {
        Engine::HttpRequest request{.method = method, .url = backend.Address() + path, .body = body, .timeout = 10};
        if (!token.empty()) request.headers = {{"Authorization", "Bearer " + token}};
        if (!cookie.empty()) request.headers["Cookie"] = cookie;
        std::optional<HttpReply> reply;
        http->Send(std::move(request), [&](HttpReply answer) { reply = std::move(answer); });
        while (!reply) {
            http->Wait(10);
            http->Deliver();
        }
        if (const std::string given = reply->Header("Set-Cookie"); !given.empty())
            cookie = given.substr(0, given.find(';'));
        return *reply;
    }
    Json Get(const std::string& path) { return Json::parse(Ask("GET", path).body); }

    HttpReply AskForToken(const std::string& grant) {
        return Ask("POST", "/nl/oauth2/token",
                   "client_id=" + backend.ClientId() + "&client_secret=" + backend.ClientSecret() + grant);
    }
    void LogIn(const std::string& username, const std::string& password) {
        const HttpReply reply = AskForToken("&username=" + username + "&password=" + password + "&grant_type=password");
        ASSERT_EQ(reply.code, 200) << reply.body;
        tokens = Json::parse(reply.body);
        token = tokens["access_token"];
    }

    LocalBackend backend;
    Engine::Ref<Engine::Http> http = Engine::MakeHttp();
    Json tokens;
    std::string token, cookie;
};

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

    const Json children = Get("/login/options")["children"];
    ASSERT_EQ(children.size(), 1u);
    const std::string id = "id=" + children[0]["id"].dump();
    EXPECT_EQ(enter("child", id), "Zosia");
    cookie.clear();
    EXPECT_EQ(Ask("POST", "/pl/login/child", id).code, 400) << "on another device";
    EXPECT_EQ(Ask("POST", "/pl/login/password", "username=zosia&password=").code, 400);
    for (const char* file : {"", "/login.js", "/login.css"})
        EXPECT_EQ(Ask("GET", std::string("/login") + file).code, 200);
}

// Plays as the app does: counts by itself, and signs each answer.
struct PlayTest : BackendTest {
    PlayTest() { LogIn("sem", "raket"); }

    void Start(const std::string& level) {
        const Json node = Get("/v3/missions/" + level);
        const HttpReply reply = Ask("POST", node["start"]["href"], "mission_path=" + level);
        ahead = Json::parse(reply.body)["_pre_fetched_data_"];
        session = Ahead("MissionSession");
    }
    Json Ahead(const std::string& type) {
        for (const Json& item : ahead)
            if (item["data"]["type"] == type) return item["data"];
        return nullptr;
    }
    std::string Form(const Json& question, bool isRight, bool isLast, const std::string& time = "1500") {
        const std::string completed = isLast ? "1" : "0", id = session["game_session_id"];
        return "answer_time_in_ms=" + time + "&question_id=" + std::string(question["id"]) +
               "&answer_type=select&is_correct=" + (isRight ? "True" : "False") + "&is_completed=" + completed +
               "&post_hash=" + AnswerHash(id + time + completed + backend.ClientSecret());
    }
    HttpReply Send(const std::string& form) {
        const HttpReply reply = Ask("POST", session["answer_question"]["href"], form);
        if (reply.code == 200) ahead = Json::parse(reply.body)["_pre_fetched_data_"];
        return reply;
    }
    void AnswerAll() {
        for (const Json& question : session["questions"])
            EXPECT_EQ(Send(Form(question, true, question == session["questions"].back())).code, 200);
    }

    Json ahead, session;
};

TEST_F(PlayTest, AMissionPlayedToItsEndPaysOffAndOpensTheNext) {
    int coins = 0;
    for (const std::string level : {"sums/tafels/1", "sums/tafels/2", "sums/tafels/3"}) {
        EXPECT_EQ(Get("/v3/missions/" + level)["state"], "not-started");
        Start(level);
        const Json chest = Ahead("ChestReward");
        EXPECT_EQ(chest.is_object(), level.ends_with("3")) << "behind the last level only";
        AnswerAll();
        const int earned = 10 * int(session["coins_calculator"]["correct_score"]);
        coins += earned * (1 + int(session["available_bonusses"]["completion_multiplier"])) +
                 int(session["available_bonusses"]["one_time_bonus"]) +
                 (chest.is_object() ? int(chest["coins"]) : 0);
        EXPECT_EQ(Ahead("PlayerData")["total_coins"], coins) << "as much as the app has counted";
        EXPECT_EQ(Get("/v3/missions/" + level)["state"], "completed");
    }
    EXPECT_EQ(Ahead("PlayerData")["total_xp"], 3 * int(session["points_calculator"]["total_score"]));
    EXPECT_EQ(Ahead("PlayerData")["total_gems"], 1);
    EXPECT_EQ(Get("/v3/missions/sums/tafels")["is_completed"], true);

    Start("sums/tafels/1");
    AnswerAll();
    EXPECT_EQ(Ahead("PlayerData")["total_coins"], coins + 20) << "a second time earns no bonus";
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

TEST_F(PlayTest, EveryTextCanBeHeardInItsLanguage) {
    std::set<std::string> voices;
    for (const std::string level : {"sums/tafels/1", "english/hello/3"}) {
        Start(level);
        for (const Json& question : {session["questions"][0], session["questions"][1]}) {
            std::vector<std::string> sounds{question["audio_url"]};
            for (const Json& answer : question["answers"]) sounds.push_back(answer["audio_url"]);
            for (const std::string& sound : sounds) {
                const std::string path = sound.substr(backend.Address().size());
                voices.insert(path.substr(0, path.rfind('/')));
                const HttpReply reply = Ask("GET", path);
                EXPECT_TRUE(reply.body.starts_with("OggS")) << sound << ' ' << reply.code;
            }
        }
    }
    EXPECT_EQ(voices, (std::set<std::string>{"/speech/en", "/speech/nl"}));
    EXPECT_EQ(Ask("GET", "/speech/nl/unknown.ogg").code, 404);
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
    const HttpReply refused = AskForToken("&username=noor&password=raket&grant_type=password");
    EXPECT_EQ(refused.code, 400);
    EXPECT_NE(Json::parse(refused.body)["error_description"], "");
}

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

// A websocket that notes the types of what it is told.
struct Ears {
    explicit Ears(const std::string& url)
        : socket(Engine::Make<Engine::WebSocket>(Engine::WebSocket::Options{.url = url})) {
        socket->received.Add(*socket,
                             [this](const std::string& text) { heard.push_back(Json::parse(text)["msg"]["type"]); });
        socket->Connect();
    }
    std::string Next() {
        for (int tries = 500; heard.empty() && tries > 0; --tries) {
            socket->Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        if (heard.empty()) return "silence";
        const std::string type = heard.front();
        heard.erase(heard.begin());
        return type;
    }

    std::vector<std::string> heard;
    const Engine::Ref<Engine::WebSocket> socket;
};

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

TEST_F(BackendTest, NonsenseIsRefusedAndHurtsNobody) {
    LogIn("noor", "kikker");
    const std::string long_(100'000, '%');
    for (const char* path :
         {"/", "//", "/nl", "/nl/", "/%00", "/art/../kelmo.svg", "/art/kelmo/..", "/fonts/..", "/login/..",
          "/v3/missions/sums/tafels/99999999999", "/v3/missions/sums/tafels/-1", "/speech/nl/"})
        EXPECT_GE(Ask("GET", path).code, 400) << path;
    for (const std::string& body :
         {long_, std::string("\0\xff=\xff", 4), std::string("grade_id=&&&=&=1"), std::string("{")})
        for (const char* path :
             {"/oauth2/token", "/v3/profile/grade", "/v3/sessions/x/answers", "/login/password", "/v3/exceptions"})
            EXPECT_GE(Ask("POST", path, body).code, 400) << path;
    EXPECT_EQ(Get("/v3/me")["display_name"], "Noor");
}

TEST(ProgramTest, TellsItsAddressAndEndsWhenAsked) {
    const Engine::TempFolder folder;
    std::FILE* const program =
        popen((PROGRAM_FOLDER "/backend" " --port 0 --data " + folder.path + " & echo $!; wait $!").c_str(), "r");
    char address[100] = "";
    int process = 0;
    EXPECT_EQ(std::fscanf(program, "%d %99s", &process, address), 2);
    EXPECT_TRUE(std::string(address).starts_with("http://127.0.0.1:")) << address;
    kill(process, SIGTERM);
    EXPECT_EQ(pclose(program), 0);
}

TEST(ContentTest, TheCheckerFindsNoFault) {
    EXPECT_EQ(std::system("python3 " SOURCE_FOLDER "/backend/content/check.py >/dev/null"), 0);
}

}  // namespace
}  // namespace Backend
