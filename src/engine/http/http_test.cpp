#include "engine/http/http.h"

#include "testing/certificate.h"
#include "testing/web_server.h"

#include <gtest/gtest.h>

#include <fstream>

namespace Engine {
namespace {

struct HttpTest : testing::Test {
    HttpReply Fetch(HttpRequest request) {
        std::optional<HttpReply> reply;
        http->Send(std::move(request), [&](HttpReply answer) { reply = std::move(answer); });
        while (!reply) {
            http->Wait(5);
            http->Deliver();
        }
        return *reply;
    }

    Ref<Http> http = MakeHttp();
};

TEST_F(HttpTest, SendsWhatItIsGivenAndNothingOfItsOwnMaking) {
    std::string received;
    const WebServer server([&](const std::string& request) {
        received = request;
        return "HTTP/1.1 302 Found\r\nLocation: /other\r\nServer-Timing:  db;dur=53 \r\n\r\nmoved";
    });
    const HttpReply reply =
        Fetch({.method = "POST",
               .url = server.url + "/a b/\u00e9?x=%20",
               .headers = {{"X-One", "1\r\nX-Forged: 1"}, {"Content-Type", "text/plain"}, {"X-None", ""}},
               .body = std::string("a\0b", 3)});
    EXPECT_EQ(reply.error, "");
    EXPECT_EQ(reply.code, 302);
    EXPECT_EQ(reply.body, "moved");
    EXPECT_EQ(reply.downloaded, 5u);
    EXPECT_EQ(reply.Header("server-timing"), "db;dur=53");
    EXPECT_EQ(reply.Header("X-Request-Time"), "");
    EXPECT_TRUE(received.starts_with("POST /a%20b/%C3%A9?x=%20 HTTP/1.1\r\n")) << received;
    EXPECT_TRUE(
        received.ends_with("X-One: 1X-Forged: 1\r\nContent-Type: text/plain\r\nX-None:\r\nContent-Length: 3\r\n\r\n" +
                           std::string("a\0b", 3)))
        << received;
}

TEST_F(HttpTest, AnswersWithAnErrorWhenNothingComesBack) {
    const WebServer silent([](const std::string&) { return ""; });
    const WebServer broken([](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\ncut sh"; });
    for (const std::string& url : std::vector<std::string>{silent.url, broken.url, "http://127.0.0.1:1", "ftp://a/b",
                                                           "file:///etc/hostname", "nonsense", ""}) {
        const HttpReply reply = Fetch({.url = url, .timeout = 0.1f});
        EXPECT_NE(reply.error, "") << url;
        EXPECT_EQ(reply.code, 0) << url;
        EXPECT_EQ(reply.body, "") << url;
    }
}

TEST_F(HttpTest, CallsBackInALaterFrameAndNeverOnceCancelled) {
    const HttpRequest request{.url = "ftp://nowhere"};  // which is answered at once
    std::string calls;
    int second = 0;
    http->Send(request, [&](HttpReply) {
        calls += "first ";
        http->Cancel(second);
        http->Send(request, [&](HttpReply) { calls += "third "; });
    });
    second = http->Send(request, [&](HttpReply) { calls += "second "; });
    EXPECT_EQ(calls, "");
    http->Deliver();
    EXPECT_EQ(calls, "first ");
    http->Deliver();
    EXPECT_EQ(calls, "first third ");
    EXPECT_FALSE(http->Wait(5));  // nothing is left to wait for
}

TEST_F(HttpTest, GivesUpOnAReplyWithoutEnd) {
    const WebServer endless([](const std::string&) { return "HTTP/1.1 200 OK\r\n\r\n" + std::string(65 << 20, ' '); });
    const HttpReply reply = Fetch({.url = endless.url});
    EXPECT_NE(reply.error, "");
    EXPECT_EQ(reply.body, "");
}

TEST_F(HttpTest, TrustsOnlyCertificatesOfKnownAuthorities) {
    const TestCertificate certificate;
    const std::string serve = "openssl s_server -accept 0 -naccept 2 -www -key " + certificate.key + " -cert " +
                              certificate.file + " 2>/dev/null";
    FILE* server = popen(serve.c_str(), "r");
    std::string url;
    for (char line[200]; url.empty() && fgets(line, sizeof line, server);)
        if (std::string_view(line).starts_with("ACCEPT"))
            url = "https://localhost:" + std::to_string(std::atoi(strrchr(line, ':') + 1));

    EXPECT_NE(Fetch({.url = url}).error, "");
    http = MakeHttp(certificate.file);
    EXPECT_EQ(Fetch({.url = url}).code, 200);
    pclose(server);
}

}  // namespace
}  // namespace Engine
