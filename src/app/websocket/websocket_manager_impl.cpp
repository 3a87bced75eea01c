/*
 * Runs one websocket from login to logout and brings it back when it drops. SetAccessToken ends
 * the old client and begins a new one; LifeCheck then connects it and calls Check every two
 * seconds, which asks the current strategy whether to try again. OnUpdate lets the socket deliver
 * its news, which goes to the strategy and the router, while GotWelcome and GotUnauthorized take
 * the server's answer. Subscriptions are kept apart from the socket, so that they can be sent
 * again on each new connection.
 */
#include "app/websocket/websocket_manager_impl.h"
#include "core/signals/login_signals.h"
#include "core/signals/websocket_signals.h"

#include <regex>

namespace Kelmo {

DESCRIBE(WebSocketManager_Impl,
    inject<&T::device, &T::config, &T::localeConfig, &T::metricManager, &T::screenHUD, &T::authService>(),
    inject<&T::silentConnectStrategy, &T::requiredConnectStrategy, &T::urlConfiguration>(),
    on<&T::SetConnectionRequired>(WebSocketSignals::cmd_WebSocket_State_Changed),
    on<&T::Subscribe>(WebSocketSignals::cmd_Subscribe),
    on<&T::Unsubscribe>(WebSocketSignals::cmd_Unsubscribe),
    on<&T::Send>(WebSocketSignals::cmd_Send),
    on<&T::WhenTokenRenewed>(LoginSignals::cmd_AccessTokenRefreshed))

void WebSocketManager_Impl::Init(const Ref<IWSSMessageRouter>& messages) {
    router = messages;
    connectStrategy = silentConnectStrategy;
    router->Init(Ref<WebSocketManager_Impl>(*this));
}

// ---- for features ----

void WebSocketManager_Impl::SetConnectionRequired(bool required) {
    logger->Debug("Websocket state changed: {0}", wssNeeded ? "Needed" : "Not needed");
    // Asking again for what is already required keeps the error count and the user's "Stop", both
    // of which Reset would clear.
    if (std::exchange(wssNeeded, required) && required) return;
    connectStrategy->Reset();
    if (required)
        connectStrategy = requiredConnectStrategy;
    else
        connectStrategy = silentConnectStrategy;
}

void WebSocketManager_Impl::Subscribe(const Ref<WebSocketAction>& action) {
    // The first action for a node_id stays; another with the same one is neither stored nor sent.
    // Without a socket the text is dropped here, but GotWelcome sends it from the map later.
    if (actionsOnConnect.emplace(action->node_id, action).second) Send(action->sub);
}

void WebSocketManager_Impl::Unsubscribe(const Ref<WebSocketAction>& action) {
    if (actionsOnConnect.erase(action->node_id)) Send(action->unsub);
}

void WebSocketManager_Impl::Send(const std::string& text) {
    if (!websocket) return;
    websocket->Send(text, [logger = logger](bool sent) {
        if (!sent) logger->Error("sending failed");
    });
}

// ---- the connection ----

void WebSocketManager_Impl::SetAccessToken(const std::string& token) {
    if (localeConfig->URL_WSS().empty()) return;
    EndClient();
    // Copied before refused is cleared: WhenTokenRenewed passes the string inside that very token,
    // which may go with it.
    accessToken = token;
    refused = nullptr;
    if (!accessToken.empty()) BeginClient();
}

void WebSocketManager_Impl::BeginClient() {
    MakeClient();
    activeClient = true;
    if (lifeCheck) lifeCheck->Stop();
    lifeCheck = Start(LifeCheck());
}

void WebSocketManager_Impl::EndClient() {
    if (lifeCheck) lifeCheck->Stop();
    activeClient = false;
    DropClient(1000, "Client closed connection");
}

// Only builds the socket; the strategy connects it once the handlers are in place.
void WebSocketManager_Impl::MakeClient() {
    const std::string url = localeConfig->URL_WSS() + urlConfiguration->wssNode + "/";
    const std::string id = "/" + config->DeviceId_b64();
    logger->Debug("Websocket {0}...{1}", url, id);  // nobody else is to see the token
    websocket = Make<WebSocket>(WebSocket::Options{url + accessToken + id, {{"User-Agent", config->UserAgent()}}, {}});
    websocket->opened.Add(*this, [this] { OnOpened(); });
    websocket->closed.Add(*this, [this](int code, const std::string& reason) { OnClosed(code, reason); });
    websocket->failed.Add(*this, [this](const std::string& error) { OnFailed(error); });
    websocket->received.Add(*this, [this](const std::string& text) { router->OnMessage(text); });
}

void WebSocketManager_Impl::DropClient(int code, const std::string& reason) {
    if (websocket) websocket->Close(code, reason);
    websocket = nullptr;
}

void WebSocketManager_Impl::CloseByChoice(int code, const std::string& reason) {
    if (!websocket) return;
    logger->Debug("CloseByChoice");
    const Json farewell = {{"action", "app_closed"}, {"node_id", router->RoomNodeId()}, {"msg", Json::object()}};
    // Only a normal close from within a room says farewell, and that has to go out before
    // DropClient closes the socket. A change of network closes with 1006 and sends nothing.
    if (code == 1000 && !router->RoomNodeId().empty()) websocket->SendNow(ToText(farewell));
    DropClient(code, reason);
    router->OnDisconnect();
}

Routine WebSocketManager_Impl::LifeCheck() {
    Engine::Reachability before = device->Network();
    // The first attempt does not ask MayConnect, so neither a missing network nor a pause left
    // from earlier attempts holds it up.
    connectStrategy->Connect(websocket);
    for (;;) {
        co_await Seconds(2);
        const Engine::Reachability now = device->Network();
        // When the local network gives way to the carrier, this round gets (local, carrier) and
        // closes an open socket; the next gets (carrier, carrier) and may connect a new one.
        Check(std::exchange(before, now), now);
    }
}

static std::string PlatformName(Engine::Reachability network) {
    if (network == Engine::Reachability::None) return "NotReachable";
    return network == Engine::Reachability::Carrier ? "ReachableViaCarrierDataNetwork" : "ReachableViaLocalAreaNetwork";
}

void WebSocketManager_Impl::Check(Engine::Reachability before, Engine::Reachability now) {
    if (before != now && websocket && websocket->GetState() == WebSocket::State::Open) {
        metricManager->LogEvent({{"event_name", "websocket-disconnect-due-to-network-change"},
                                 {"network_previous", PlatformName(before)},
                                 {"network_now", PlatformName(now)}});
        return CloseByChoice(1006, "Internet reachability problem.");
    }
    if (!connectStrategy->MayConnect(now, websocket)) return;
    // Made only after the strategy has agreed, so no socket is built just to lie idle.
    if (!websocket) MakeClient();
    connectStrategy->Connect(websocket);
}

void WebSocketManager_Impl::OnAppPaused(bool on) {
    if (!activeClient || config->SkipPauseBehaviour()) return;
    if (!on) return BeginClient();
    // Stopped before the close, or a later check could connect again during the pause.
    if (lifeCheck) lifeCheck->Stop();
    CloseByChoice(1000, "Client closed connection");
    if (connectStrategy->DoesAppPauseNeedTransaction())
        screenHUD->BeginTransaction(WebSocketSignals::txn_WssClient_Connect, true);
}

// ---- its news ----

void WebSocketManager_Impl::OnUpdate(float) {
    if (websocket) websocket->Deliver();
}

void WebSocketManager_Impl::OnOpened() {
    logger->Info("Control: Socket connection opened.");
    // Open is not yet welcome: the silent strategy shortens its pause only in GotWelcome, so a
    // server that opens and then closes is still tried ever more seldom.
    connectStrategy->OnConnected();
    connectStrategy->OnError(-1);  // none, which ends what waits for an answer of any kind
}

// The first number in the text that looks like a status of HTTP; -1 without one.
static int ProcessStatusCode(const std::string& text) {
    // In "1000: 503" the close code has no digit from 2 to 5, so the search goes on into the
    // reason and gives 503.
    static const std::regex statusRegex("[2345][0-9][0-9]");
    std::smatch status;
    return std::regex_search(text, status, statusRegex) ? std::stoi(status.str()) : -1;
}

void WebSocketManager_Impl::OnClosed(int code, const std::string& reason) {
    const std::string text = FormatText("Socket connection closed: {0}: {1}", code, reason);
    logger->Info("Control: {0}", text);
    router->OnDisconnect();
    // The protocol reserves 1005 for a close without a code and 1006 for a lost connection.
    // Neither contains a status, and -1 would not count as an error, so both are reported as 502.
    const bool isWithoutReason = code == 1005 || code == 1006;
    connectStrategy->OnError(isWithoutReason ? 502 : ProcessStatusCode(text));
}

void WebSocketManager_Impl::OnFailed(const std::string& error) {
    logger->Info("Control: Socket error: {0}", error);
    connectStrategy->OnError(ProcessStatusCode(error));
}

void WebSocketManager_Impl::GotWelcome() {
    if (!websocket) return;
    for (const auto& [node_id, action] : actionsOnConnect) Send(action->sub);
    logger->Debug("Got welcome");
    connectStrategy->GotWelcome();
    screenHUD->EndTransactionIfContains(WebSocketSignals::txn_WssClient_Connect);
}

void WebSocketManager_Impl::GotUnauthorized() {
    logger->Debug("Unauthorized msg received -> Try get new access token");
    // Stops the checks too, which would otherwise go on connecting with the refused token.
    EndClient();
    // Noted before the renewal is asked for, so that WhenTokenRenewed finds it even if the answer
    // comes at once.
    refused = authService->CurrentToken();
    authService->SetAccessTokenExpired();
    authService->GetAccessToken([](const Ref<OAuth2Token>&) {}, [logger = logger](int code, const Json& reply) {
        logger->Debug("GetAccessToken Error: {0}:{1}", code, ToText(reply));
    });
}

// By whichever request. The one above ends without an answer when the user has given up on it.
void WebSocketManager_Impl::WhenTokenRenewed() {
    // Compares the token object, not its text, so this relies on a renewal that changes the object
    // in place.
    if (refused && refused == authService->CurrentToken()) SetAccessToken(refused->access_token);
}

}  // namespace Kelmo
