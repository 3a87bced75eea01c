// What the tests of the server's features share.
#pragma once

#include "backend/server/feature.h"
#include "backend/server/secrets.h"
#include "engine/http/http.h"
#include "engine/websocket/websocket.h"
#include "testing/local_backend.h"

#include <gtest/gtest.h>

#include <thread>

namespace Backend {

using Engine::HttpReply;
using Kelmo::LocalBackend;
using namespace std::chrono_literals;

// A child at a device of its own: talks to the server over real sockets.
struct BackendTest : testing::Test {
    HttpReply Ask(const std::string& method, const std::string& path, const std::string& body = "") {
        return Await(Begin(method, path, body));
    }

    // For several requests at once.
    using Pending = std::shared_ptr<std::optional<HttpReply>>;
    Pending Begin(const std::string& method, const std::string& path, const std::string& body = "") {
        Engine::HttpRequest request{.method = method, .url = backend.Address() + path, .body = body, .timeout = 30};
        request.headers = headers;
        if (!token.empty()) request.headers["Authorization"] = "Bearer " + token;
        if (!cookie.empty()) request.headers["Cookie"] = cookie;
        const auto pending = std::make_shared<std::optional<HttpReply>>();
        http->Send(std::move(request), [pending](HttpReply reply) { *pending = std::move(reply); });
        return pending;
    }
    HttpReply Await(const Pending& pending) {
        while (!*pending) {
            http->Wait(10);
            http->Deliver();
        }
        if (const std::string given = (*pending)->Header("Set-Cookie"); !given.empty())
            cookie = given.substr(0, given.find(';'));
        return **pending;
    }
    Json Get(const std::string& path) { return Json::parse(Ask("GET", path).body); }
    Json LoginOptions() {  // what the login page brings along
        const std::string page = Ask("GET", "/login").body, attribute = "data-options=\"";
        const std::size_t begin = page.find(attribute) + attribute.size();
        std::string options = page.substr(begin, page.find('"', begin) - begin);
        for (std::size_t at; (at = options.find("&#34;")) != options.npos;) options.replace(at, 5, "\"");
        return Json::parse(options);
    }
    int Post(const std::string& path, const std::string& form = "") { return Ask("POST", path, form).code; }
    int Coins() { return Get("/v3/player")["total_coins"]; }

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

    std::string SocketUrl() const { return "ws" + backend.Address().substr(4) + "/push/" + token + "/device"; }
    std::filesystem::path DatabaseFile() { return backend.Settings().data / "backend.db"; }
    void Change(const std::string& statement) { Database(DatabaseFile()).Run(statement); }

    // What the diary says of all that has been answered: "sums 3/2" for two right answers of three.
    std::string Diary() {
        std::string pages;
        for (const auto& row : Database(DatabaseFile()).Run(
                 "SELECT subject, sum(answers) AS answers, sum(right_answers) AS right_answers FROM diary "
                 "GROUP BY subject ORDER BY subject"))
            pages += row.Text("subject") + " " + std::to_string(row.Int("answers")) + "/" +
                     std::to_string(row.Int("right_answers")) + " ";
        return pages;
    }

    void Restart() {
        backend.Stop();
        backend.Start();
    }

    LocalBackend backend;
    Engine::Ref<Engine::Http> http = Engine::MakeHttp();
    Json tokens;
    std::string token, cookie;
    TextMap headers;
};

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
    void Play(const std::string& level) {
        Start(level);
        AnswerAll();
    }

    Json ahead, session;
};

// A websocket that notes what it is told.
struct Ears {
    explicit Ears(const std::string& url)
        : socket(Engine::Make<Engine::WebSocket>(Engine::WebSocket::Options{.url = url})) {
        socket->received.Add(*socket, [this](const std::string& text) { heard.push_back(Json::parse(text)["msg"]); });
        socket->closed.Add(*socket, [this](int, const std::string&) { isClosed = true; });
        socket->Connect();
    }
    Json NextMessage() {
        for (int tries = 500; heard.empty() && tries > 0; --tries) {
            socket->Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        if (heard.empty()) return {{"type", "silence"}};
        const Json message = heard.front();
        heard.erase(heard.begin());
        return message;
    }
    std::string Next() { return NextMessage()["type"]; }
    bool HearsOf(std::string_view href) {  // among all that comes until then
        while (true) {
            const Json message = NextMessage();
            if (message["type"] == "silence") return false;
            for (const Json& node : message.value("_pre_fetched_data_", Json::array()))
                if (node["href"] == href) return true;
        }
    }

    bool IsHungUpOn() {
        for (int tries = 1000; !isClosed && tries > 0; --tries) {
            socket->Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return isClosed;
    }

    bool isClosed = false;
    std::vector<Json> heard;
    const Engine::Ref<Engine::WebSocket> socket;
};

}  // namespace Backend
