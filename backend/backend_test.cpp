#include "engine/http/http.h"
#include "testing/local_backend.h"

#include <gtest/gtest.h>

namespace Backend {
namespace {

using Engine::HttpReply;
using Kelmo::LocalBackend;

// A child at a device of its own: talks to the server over real sockets.
struct BackendTest : testing::Test {
    HttpReply Ask(const std::string& method, const std::string& path, const std::string& body = "") {
        Engine::HttpRequest request{.method = method, .url = backend.Address() + path, .body = body, .timeout = 10};
        if (!token.empty()) request.headers = {{"Authorization", "Bearer " + token}};
        std::optional<HttpReply> reply;
        http->Send(std::move(request), [&](HttpReply answer) { reply = std::move(answer); });
        while (!reply) {
            http->Wait(10);
            http->Deliver();
        }
        return *reply;
    }
    Json Get(const std::string& path) { return Json::parse(Ask("GET", path).body); }

    HttpReply AskForToken(const std::string& grant) {
        return Ask("POST", "/nl/oauth2/token",
                   "client_id=" + backend.Settings().clientId + "&client_secret=" + backend.Settings().clientSecret + grant);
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
    std::string token;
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
                for (const Json& link : node.value(list, Json::array())) EXPECT_TRUE(known.contains(link["href"])) << link;
            known.insert(item["href"]);
        }
        for (const char* link : {"subjects", "featured_trainers", "tabs"}) {
            EXPECT_TRUE(known.contains(home[link]["href"])) << link;
            EXPECT_EQ(Get(home[link]["href"])["type"], home[link]["href_type"]);
        }
        for (const Json& tile : Get("/v3/subjects")["subjects"]) {
            EXPECT_EQ(Get(tile["href"])["type"], tile["href_type"]) << tile;
            const std::string picture = tile["image_url"];
            EXPECT_EQ(Ask("GET", picture.substr(backend.Address().size())).code, 200) << picture;
        }
    }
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
}

}  // namespace
}  // namespace Backend
