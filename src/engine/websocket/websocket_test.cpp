#include "engine/websocket/websocket.h"

#include "testing/certificate.h"
#include "testing/web_server.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <thread>

namespace Engine {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using State = WebSocket::State;

// Greets one client after the other with the address that it asked for, and sends back what it gets. It closes the
// connection at "close", and drops it at "drop".
class EchoServer {
public:
    explicit EchoServer(const TestCertificate* certificate = nullptr) {
        if (certificate) {
            tls.use_certificate_chain_file(certificate->file);
            tls.use_private_key_file(certificate->key, asio::ssl::context::pem);
        }
        thread = std::thread([this, isSecure = certificate != nullptr] {
            while (!isDone) Serve(isSecure);
        });
    }
    ~EchoServer() {
        isDone = true;
        asio::ip::tcp::socket(loop).connect(acceptor.local_endpoint());  // wakes it up
        thread.join();
    }

    std::string Port() const { return std::to_string(acceptor.local_endpoint().port()); }

private:
    void Serve(bool isSecure) try {
        beast::tcp_stream client(acceptor.accept());
        if (!isSecure) return Talk(beast::websocket::stream<beast::tcp_stream>(std::move(client)));
        beast::ssl_stream<beast::tcp_stream> secure(std::move(client), tls);
        secure.handshake(asio::ssl::stream_base::server);
        Talk(beast::websocket::stream<beast::ssl_stream<beast::tcp_stream>>(std::move(secure)));
    } catch (const beast::system_error&) {  // the client has gone
    }

    template <class Stream>
    static void Talk(beast::websocket::stream<Stream> client) {
        beast::flat_buffer first;
        beast::http::request<beast::http::string_body> request;
        beast::http::read(client.next_layer(), first, request);
        client.accept(request);
        client.write(asio::buffer(std::string(request["User-Agent"]) + " " + std::string(request.target())));
        for (;;) {
            beast::flat_buffer buffer;
            client.read(buffer);
            const std::string text = beast::buffers_to_string(buffer.data());
            if (text == "close") return client.close({beast::websocket::close_code(4001), "another device"});
            if (text == "drop") return;
            client.write(buffer.data());
        }
    }

    asio::io_context loop;
    asio::ssl::context tls{asio::ssl::context::tls_server};
    asio::ip::tcp::acceptor acceptor{loop, {asio::ip::make_address("127.0.0.1"), 0}};
    std::atomic<bool> isDone = false;
    std::thread thread;
};

struct WebSocketTest : testing::Test {
    void Open(const std::string& url, const std::string& authorities = {}) {
        socket = Make<WebSocket>(WebSocket::Options{url, {{"User-Agent", "Test"}}, authorities});
        socket->opened.Add(*socket, [this] { diary += "opened\n"; });
        socket->closed.Add(*socket, [this](int code, const std::string& reason) {
            diary += "closed " + std::to_string(code) + (code == 1006 ? "" : " " + reason) + "\n";
        });
        socket->failed.Add(*socket, [this](const std::string& text) { diary += "failed: " + text + "\n"; });
        socket->received.Add(*socket, [this](const std::string& text) { diary += "got " + text + "\n"; });
        socket->Connect();
    }

    // What happens until there are that many lines.
    std::string Diary(int lines) {
        for (int i = 0; i < 5000 && std::ranges::count(diary, '\n') < lines; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            socket->Deliver();
        }
        return std::exchange(diary, {});
    }

    Ref<WebSocket> socket;
    std::string diary;
};

TEST_F(WebSocketTest, TextsGoBothWaysOneAFrame) {
    const EchoServer server;
    Open("ws://localhost:" + server.Port() + "/push/a+b==/12?x=1");
    EXPECT_EQ(Diary(2), "opened\ngot Test /push/a+b==/12?x=1\n");
    EXPECT_EQ(socket->GetState(), State::Open);

    int sent = 0;
    for (const char* text : {"1", "2", "3"}) socket->Send(text, [&](bool isSent) { sent += isSent; });
    EXPECT_TRUE(socket->SendNow("4"));
    for (const char* text : {"got 1\n", "got 2\n", "got 3\n", "got 4\n"}) EXPECT_EQ(Diary(1), text);
    EXPECT_EQ(sent, 3);

    socket->Close(1000, "bye");
    EXPECT_NE(socket->GetState(), State::Open);
    EXPECT_EQ(Diary(1), "closed 1000 bye\n");
    EXPECT_EQ(socket->GetState(), State::Closed);
}

TEST_F(WebSocketTest, EveryEndIsReportedOnceAndCanBeFollowedByANewBeginning) {
    const EchoServer server;
    Open("ws://localhost:" + server.Port());
    for (const auto& [last, end] : {std::pair("close", "closed 4001 another device\n"), {"drop", "closed 1006\n"}}) {
        EXPECT_EQ(Diary(2), "opened\ngot Test /\n");
        socket->Send(last);
        EXPECT_EQ(Diary(1), end);
        socket->Connect();
    }
    EXPECT_EQ(Diary(2), "opened\ngot Test /\n");
    socket->Close(1006, "another network");
    EXPECT_EQ(Diary(1), "closed 1006\n");

    for (const std::string url : {"ws://127.0.0.1:1", "ws://no-such-host.invalid", "nonsense"}) {
        Open(url);
        EXPECT_EQ(Diary(1), "closed 1006\n") << url;
    }
}

TEST_F(WebSocketTest, LeavesNoFilesOpen) {
    const auto files = [] {
        return std::ranges::distance(std::filesystem::directory_iterator("/proc/self/fd"),
                                     std::filesystem::directory_iterator());
    };
    const auto before = files();
    for (int i = 0; i < 3; ++i) {
        Open("ws://127.0.0.1:1");
        EXPECT_EQ(Diary(1), "closed 1006\n");
        socket = nullptr;  // closes it once more
    }
    for (int i = 0; i < 5000 && files() > before; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(files(), before);
}

TEST_F(WebSocketTest, AnAddressThatCannotBeReadIsNotRepeated) {
    std::string told;
    Open("ws://no host/push/secret-token");
    socket->closed.Add(*socket, [&](int, const std::string& reason) { told = reason; });
    EXPECT_EQ(Diary(1), "closed 1006\n");
    EXPECT_EQ(told, "The address cannot be read");
}

TEST_F(WebSocketTest, NothingIsSentWhileItIsNotOpen) {
    const WebServer silent([](const std::string&) { return ""; });
    Open("ws" + silent.url.substr(4));
    EXPECT_EQ(socket->GetState(), State::Connecting);
    EXPECT_FALSE(socket->SendNow("too early"));
    Open("ws://127.0.0.1:1");
    Diary(1);
    socket->Send("lost", [this](bool sent) { diary += sent ? "sent\n" : "lost\n"; });
    EXPECT_EQ(Diary(2), "lost\nfailed: This operation isn't available in: closed\n");
    EXPECT_FALSE(socket->SendNow("lost"));
}

TEST_F(WebSocketTest, TrustsOnlyCertificatesOfKnownAuthorities) {
    const TestCertificate certificate;
    const EchoServer server(&certificate);
    Open("wss://localhost:" + server.Port());
    EXPECT_EQ(Diary(1), "closed 1006\n");
    Open("wss://127.0.0.1:" + server.Port(), certificate.file);  // not the name that the certificate is for
    EXPECT_EQ(Diary(1), "closed 1006\n");
    Open("wss://localhost:" + server.Port(), certificate.file);
    EXPECT_EQ(Diary(2), "opened\ngot Test /\n");
    socket->Close(1000, "");
    EXPECT_EQ(Diary(1), "closed 1000 \n");
}

}  // namespace
}  // namespace Engine
