/*
 * Opens a socket to the configured node and passes the JSON objects it receives to the router.
 * AfterAwake connects to socketURLPath, connectToUrl replaces that connection, and both go through
 * Connect for the handlers. What has arrived is handled when OnUpdate calls Deliver.
 */
#include "tools/mocks/websocket_tester.h"

#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"

#include <thread>

namespace Kelmo::TDD {

DESCRIBE(WebsocketTester, inject<&T::localeConfig, &T::router>(), property<&T::socketURLPath>(),
         action<&T::connectToUrl>())

void WebsocketTester::AfterAwake() {
    router->Init(Ref<WebsocketTester>(*this));
    // Without a path no websocket is made, which is why OnUpdate and Close test for null.
    if (socketURLPath.empty()) return logger->Error("socketURL is empty. not connecting to server");
    Connect(localeConfig->URL_WSS() + socketURLPath);
}

void WebsocketTester::connectToUrl(const std::string& url) {
    Close();
    Connect(localeConfig->URL_WSS() + url);
    // Holds up the caller until the attempt has succeeded or failed.
    while (websocket->GetState() == WebSocket::State::Connecting)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

void WebsocketTester::Connect(const std::string& url) {
    websocket = Make<WebSocket>(WebSocket::Options{.url = url});
    websocket->opened.Add(*this, [this] { logger->Debug("WS open"); });
    websocket->closed.Add(*this, [this](int, const std::string&) { logger->Debug("WS close"); });
    websocket->failed.Add(*this, [this](const std::string&) { logger->Debug("WS error"); });
    websocket->received.Add(*this, [this](const std::string& text) {
        // Text that is no JSON object, such as "noise", does not reach the router.
        if (Json message = ParseJson(text); message.is_object()) router->Route(message);
    });
    // Comes after the handlers are added, so that no early event is lost.
    websocket->Connect();
}

void WebsocketTester::OnUpdate(float) {
    if (websocket) websocket->Deliver();
}

void WebsocketTester::Close() {
    constexpr int normalClosure = 1000;
    if (websocket) websocket->Close(normalClosure, "");
}

}  // namespace Kelmo::TDD
