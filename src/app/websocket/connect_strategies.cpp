/*
 * Decides when a websocket that is not open may be connected again, and how much of that reaches
 * the screen. The caller asks MayConnect, then calls Connect, and reports back through
 * OnConnected, OnError and GotWelcome. The silent strategy sets its own time for the next attempt.
 * The required one keeps a HUD transaction running while the user waits, and counts errors until
 * the connection opens.
 */
#include "app/websocket/connect_strategies.h"
#include "core/signals/websocket_signals.h"

namespace Kelmo {

static bool IsOpen(const Ref<WebSocket>& socket) { return socket && socket->GetState() == WebSocket::State::Open; }

// ---- silent ----

DESCRIBE(ConnectStrategy_Silent, constructor<T, Ref<ScreenHUD>, Ref<IMetricManager>>())

ConnectStrategy_Silent::ConnectStrategy_Silent(Ref<ScreenHUD> hud, Ref<IMetricManager> metrics)
    : screenHUD(std::move(hud)), metricManager(std::move(metrics)) {}

bool ConnectStrategy_Silent::MayConnect(Engine::Reachability network, const Ref<WebSocket>& socket) const {
    if (network == Engine::Reachability::None) return false;
    // A missing socket may be made at once, whatever nextAttempt says; one in any state but Closed
    // is left alone.
    return !socket || (socket->GetState() == WebSocket::State::Closed && RunningTime() >= nextAttempt);
}

void ConnectStrategy_Silent::Connect(const Ref<WebSocket>& socket) {
    if (IsOpen(socket)) return;
    logger.Debug("ConnectSilently {0}", socket->GetState());
    // Uses the pause before it grows, so the waits after successive attempts are 2, 4, 8, 16, 30
    // and 30 seconds: twice 16 is cut to 30.
    nextAttempt = RunningTime() + pause;
    pause = std::min(2 * pause, longestPause);
    socket->Connect();
    metricManager->LogEvent({{"event_name", "websocket-connect-silent"}});
}

void ConnectStrategy_Silent::OnError(int) {
    screenHUD->EndTransactionIfContains(WebSocketSignals::txn_WssClient_Connect);
}

// ---- required ----

DESCRIBE(ConnectStrategy_Required, constructor<T, Ref<Bus>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<IMetricManager>>())

static constexpr const char* txn_WssClient_Connect_Required = "txn://web-socket/request";

ConnectStrategy_Required::ConnectStrategy_Required(Ref<Bus> bus, Ref<ScreenHUD> hud, Ref<IScreenHUD_UI> view,
                                                   Ref<IMetricManager> metrics)
    : bus(std::move(bus)), screenHUD(std::move(hud)), hudUX(std::move(view)), metricManager(std::move(metrics)) {
    hudUX->Retry.Add(*this, [this] { OnRetry(); });
}

bool ConnectStrategy_Required::MayConnect(Engine::Reachability, const Ref<WebSocket>& socket) const {
    return !IsOpen(socket);
}

// Nobody would end the wait for a socket that is no longer needed.
void ConnectStrategy_Required::Reset() {
    tryCounter = 0;
    isGivenUp = false;
    if (screenHUD->HasRunningTransaction(txn_WssClient_Connect_Required)) GotWelcome();
}

void ConnectStrategy_Required::Connect(const Ref<WebSocket>& socket) {
    if (IsOpen(socket)) return;
    lastTried = socket;
    ShowWaiting();
    logger.Debug("ConnectRequired");
    socket->Connect();
    metricManager->LogEvent({{"event_name", "websocket-connect-required"}});
}

void ConnectStrategy_Required::ShowWaiting() {
    // Connect comes here on every attempt, so a wait that is already shown must not begin twice.
    if (isGivenUp || screenHUD->HasRunningTransaction(txn_WssClient_Connect_Required)) return;
    screenHUD->BeginTransaction(txn_WssClient_Connect_Required).OnAbort(Guarded(*this, [this] { GiveUp(); }));
}

void ConnectStrategy_Required::GiveUp() {
    // Ends only the display: MayConnect does not look at this flag, so the attempts go on unseen.
    isGivenUp = true;
    bus->DelayedPublish(WebSocketSignals::cmd_WebSocket_GivenUp);  // for the screen that is left when others have gone
}

void ConnectStrategy_Required::OnRetry() {
    isGivenUp = false;
    const Ref<WebSocket> socket = lastTried.Lock();
    // Without a running wait only the flag is cleared, and the next Connect shows the wait again.
    if (socket && screenHUD->HasRunningTransaction(txn_WssClient_Connect_Required)) Connect(socket);
}

void ConnectStrategy_Required::GotWelcome() {
    isGivenUp = false;
    // Takes back what the third error changed on the HUD.
    screenHUD->SetIsFirstEnabled(true);
    screenHUD->EndTransactionIfContains(txn_WssClient_Connect_Required);
    hudUX->ChangeToErroredCancel();
}

void ConnectStrategy_Required::OnError(int errorCode) {
    constexpr int MAX_TRIES_PER_REQUEST = 3;
    if (errorCode == -1) return;
    // The first error is published, the second passed over, the third shown; a fourth changes
    // nothing until OnConnected or Reset sets the count back to 0.
    ++tryCounter;
    if (tryCounter == 1) return bus->Publish(WebSocketSignals::cmd_WebSocket_Disconnected);
    if (tryCounter != MAX_TRIES_PER_REQUEST) return;
    logger.Debug("DisplayNetworkRequestError");
    screenHUD->SetIsFirstEnabled(false);
    hudUX->ChangeToErrored(errorCode, {{"error", {{"type", ""}, {"message", ""}}}});
}

}  // namespace Kelmo
