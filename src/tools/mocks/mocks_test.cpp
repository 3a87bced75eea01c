/*
 * Runs the mocks in whole test scenes. The websocket tests talk to a small server written here or
 * to the test server, and an Ear collects what the router publishes. As the socket works in real
 * time, they wait for a count of pushes and not for a number of frames. The HUD test cuts the
 * network, lets a request fail, and then retries it or gives it up through the view.
 */
#include "core/signals/home_signals.h"
#include "engine/files/files.h"
#include "net/hud/screen_hud.h"
#include "testing/ear.h"
#include "testing/test_app.h"
#include "testing/tester_app.h"
#include "testing/web_server.h"
#include "tools/mocks/hud_mocks.h"
#include "tools/mocks/i18n_module_mock.h"
#include "tools/mocks/websocket_tester.h"
#include "tools/testers/testers.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

namespace Kelmo::TDD {
namespace {

std::string HandshakeFor(const std::string& request) {
    constexpr std::string_view header = "Sec-WebSocket-Key: ";
    // The websocket protocol has the server append this fixed text to the client's key, which is
    // 24 characters of Base64, and send back the SHA-1 of both in Base64.
    const std::string key =
        request.substr(request.find(header) + header.size(), 24) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    // The 20 bytes of the digest become 28 characters and a closing zero, which fit into 40 and
    // let accept be read as a C string.
    unsigned char digest[SHA_DIGEST_LENGTH], accept[2 * SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const unsigned char*>(key.data()), key.size(), digest);
    EVP_EncodeBlock(accept, digest, sizeof digest);
    return std::string("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: upgrade\r\n") +
           "Sec-WebSocket-Accept: " + reinterpret_cast<const char*>(accept) + "\r\n\r\n";
}

// 0x81 marks a final text frame. The length is a single byte, which works up to 125 bytes of text.
std::string ShortTextFrame(const std::string& text) { return std::string{'\x81', char(text.size())} + text; }

// Says one thing that is no message, and then twice which path it was asked for.
struct TalkingNode : RefTarget, LocaleConfigurationMock {
    // Keeps what follows "http" in the server's address and puts "ws" before it.
    std::string URL_WSS() const override { return "ws" + server.url.substr(std::strlen("http")); }

    WebServer server{[](const std::string& request) {
        // "GET /push HTTP/1.1" has its second space at 9, so the 5 characters from 4 on give
        // "/push".
        const std::string path = request.substr(4, request.find(' ', 4) - 4);
        const std::string message = ShortTextFrame(ToText(Json{{"type", "VitrakHome"}, {"path", path}}));
        return HandshakeFor(request) + ShortTextFrame("noise") + message + message;
    }};
};

std::vector<std::string> PathsIn(const Ear& pushes) {
    std::vector<std::string> paths;
    for (const Payload& push : pushes.heard) paths.push_back(push.As<Json>().at("path"));
    return paths;
}

void WaitFor(StageTester& app, const Ear& pushes, std::size_t count) {
    app.Until([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the socket's thread is in real time
        // The count must match exactly when it is looked at. Two pushes in one frame would jump
        // from 0 to 2, and the wait for 1 would fail.
        return pushes.heard.size() == count;
    }, 2000);
}

TEST(Mocks, WebsocketTesterRoutesWhatANodeSaysOneMessageAFrame) {
    TestApp app;
    app.graph.Provide(Ref<ILocaleConfiguration>(Make<TalkingNode>()));
    const auto pushes = Make<Ear>(*app.bus, HomeSignals::cmd_missions_featured_status);

    const Ref<WebsocketTester> tester = app.Open("mock_websocket_module")->Get<WebsocketTester>();
    WaitFor(app, *pushes, 1);
    WaitFor(app, *pushes, 2);
    tester->connectToUrl("/other");
    WaitFor(app, *pushes, 4);
    EXPECT_EQ(PathsIn(*pushes), (std::vector<std::string>{"/push", "/push", "/other", "/other"}));
}

TEST(Mocks, TheTestServerPushesWhatHasBeenRecorded) {
    const TempFolder project;
    WriteFile(project.path + "/data/node/push.json", R"({"type": "VitrakHome", "path": "recorded"})");
    TesterApp app({.name = "ux_SQLiteExample", .isManual = true, .project = project.path}, AllTesters());
    app.Step(5);
    // The Ear has to exist before the module is instantiated, or it could miss the push.
    const auto pushes = Make<Ear>(*ObjectGraph::main->Get<Bus>(), HomeSignals::cmd_missions_featured_status);
    app.stage.templates.Instantiate("mock_websocket_module", app.stage.Root());
    WaitFor(app, *pushes, 1);
    EXPECT_EQ(PathsIn(*pushes), std::vector<std::string>{"recorded"});
}

TEST(Mocks, ScreenHUDMockKeepsAFailedRequestUntilItIsRetriedOrGivenUp) {
    TesterApp app({.name = "Test_L1AudioDownloder", .isManual = true}, AllTesters());
    app.Step(30);
    // The cast to a reference throws if the scene provides another view.
    auto& view = dynamic_cast<ScreenHUDMock&>(*ObjectGraph::main->Get<IScreenHUD_UI>());
    int replies = 0;
    const auto fail = [&] {
        const auto request = Make<JsonRequest>();
        request->url = app.outside.backend.Address() + "/sleep/1";
        request->onComplete = [&](const Ref<JsonRequest>&, int, Json&) { return ++replies > 0; };
        app.network->gone = true;
        ObjectGraph::main->Get<ScreenHUD>()->Execute(request);
        app.Until([] { return ObjectGraph::main->Get<ScreenHUD_RequestManager>()->IsErrored; }, 3600);
        app.network->gone = false;
        // Gives the request time to complete by itself now that the network is back, which replies
        // would show.
        app.Step(30);
    };

    fail();
    EXPECT_EQ(replies, 0);
    view.RetryOperations();
    app.Until([&] { return replies == 1; }, 60);

    fail();
    view.AbortOperations();
    // A retry after giving up must find nothing to send, so replies stays at 1.
    view.RetryOperations();
    app.Step(30);
    EXPECT_EQ(replies, 1);
}

}  // namespace
}  // namespace Kelmo::TDD
