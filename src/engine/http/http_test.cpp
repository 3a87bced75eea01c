#include "engine/http/http.h"

#include "testing/certificate.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <thread>

namespace Engine {
namespace {

// Answers each connection with what `reply` makes of the request, byte for byte; never, where that is nothing.
class Server {
public:
    explicit Server(std::function<std::string(const std::string& request)> reply) : reply(std::move(reply)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 64);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Serve(); });
    }
    ~Server() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        for (const int connection : connections) close(connection);
        close(listener);
    }

    std::string url;

private:
    void Serve() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0; connections.push_back(connection)) {
            const std::string answer = reply(Receive(connection));
            if (answer.empty()) continue;
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
            shutdown(connection, SHUT_WR);
        }
    }

    static std::string Receive(int connection) {
        std::string request;
        for (char bytes[4096]; !IsWhole(request);) {
            const auto count = recv(connection, bytes, sizeof bytes, 0);
            if (count <= 0) break;
            request.append(bytes, std::size_t(count));
        }
        return request;
    }

    static bool IsWhole(const std::string& request) {
        const auto end = request.find("\r\n\r\n");
        const auto length = request.find("Content-Length: ");
        return end != request.npos &&
               request.size() >= end + 4 + (length == request.npos ? 0 : std::stoul(request.substr(length + 16)));
    }

    const std::function<std::string(const std::string&)> reply;
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> connections;
    std::thread thread;
};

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
    const Server server([&](const std::string& request) {
        received = request;
        return "HTTP/1.1 302 Found\r\nLocation: /other\r\nServer-Timing:  db;dur=53 \r\n\r\nmoved";
    });
    const HttpReply reply = Fetch({.method = "POST",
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
    EXPECT_TRUE(received.ends_with("X-One: 1X-Forged: 1\r\nContent-Type: text/plain\r\nX-None:\r\nContent-Length: 3\r\n\r\n" +
                                   std::string("a\0b", 3)))
        << received;
}

TEST_F(HttpTest, AnswersWithAnErrorWhenNothingComesBack) {
    const Server silent([](const std::string&) { return ""; });
    const Server broken([](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\ncut sh"; });
    for (const std::string& url : {silent.url, broken.url, std::string("http://127.0.0.1:1"), std::string("ftp://a/b"),
                                   std::string("nonsense"), std::string()}) {
        const HttpReply reply = Fetch({.url = url, .timeout = 0.1f});
        EXPECT_NE(reply.error, "") << url;
        EXPECT_EQ(reply.code, 0) << url;
        EXPECT_EQ(reply.body, "") << url;
    }
}

TEST_F(HttpTest, CallsBackInALaterFrameAndNeverOnceCancelled) {
    const Server server([](const std::string&) { return "HTTP/1.1 200 OK\r\n\r\n"; });
    std::string calls;
    int second = 0;
    http->Send({.url = server.url}, [&](HttpReply) {
        calls += "first ";
        http->Cancel(second);
        http->Send({.url = "file:///nowhere"}, [&](HttpReply) { calls += "third "; });
    });
    second = http->Send({.url = server.url}, [&](HttpReply) { calls += "second "; });
    EXPECT_EQ(calls, "");
    for (int i = 0; i < 20; ++i) {  // long enough for both replies
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        http->Wait(0);
    }
    http->Deliver();
    EXPECT_EQ(calls, "first ");
    http->Deliver();
    EXPECT_EQ(calls, "first third ");
    EXPECT_FALSE(http->Wait(5));  // nothing is left to wait for
}

TEST_F(HttpTest, ReadsLocalFiles) {
    const std::string path = testing::TempDir() + "a picture.txt";
    std::ofstream(path) << "pixels";
    const HttpReply found = Fetch({.url = "file://" + path});
    EXPECT_EQ(found.code, 200);
    EXPECT_EQ(found.body, "pixels");
    std::filesystem::remove(path);
    EXPECT_EQ(Fetch({.url = "file://" + path}).code, 404);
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
