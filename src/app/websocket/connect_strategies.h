// How hard the app tries to keep the websocket open.
#pragma once

#include "core/bus.h"
#include "engine/device/device.h"
#include "engine/time/moment.h"
#include "engine/websocket/websocket.h"
#include "net/hud/screen_hud.h"
#include "net/metrics/metric_manager.h"

namespace Kelmo {

class IConnectStrategy {
public:
    virtual ~IConnectStrategy() = default;

    // When nobody needs the socket, there may be none.
    virtual bool DoesAppPauseNeedTransaction() const = 0;
    virtual bool MayConnect(Engine::Reachability, const Ref<WebSocket>&) const = 0;
    virtual void Reset() {}
    virtual void Connect(const Ref<WebSocket>&) = 0;
    virtual void OnConnected() {}
    virtual void GotWelcome() {}
    virtual void OnError(int errorCode) = 0;
};

// Nobody sees it fail. One that has been closed is tried again, ever more seldom, until the server says welcome.
class ConnectStrategy_Silent : public Object, public IConnectStrategy {
    DESCRIBED
public:
    ConnectStrategy_Silent(Ref<ScreenHUD>, Ref<IMetricManager>);

    bool DoesAppPauseNeedTransaction() const override { return false; }
    bool MayConnect(Engine::Reachability, const Ref<WebSocket>&) const override;
    void Connect(const Ref<WebSocket>&) override;
    void GotWelcome() override { pause = shortestPause; }
    void OnError(int errorCode) override;

private:
    static constexpr std::chrono::seconds shortestPause{2}, longestPause{30};

    SmartLogger& logger = SmartLogger::GetLogger<ConnectStrategy_Silent>();
    const Ref<ScreenHUD> screenHUD;
    const Ref<IMetricManager> metricManager;
    std::chrono::seconds pause = shortestPause;  // after the next attempt
    std::chrono::milliseconds nextAttempt{};
};

// For as long as a feature cannot do without: again and again, and the user sees that. Whoever says "Stop" is no longer
// kept waiting, until the connection is there or "Retry" is wanted.
class ConnectStrategy_Required : public Object, public IConnectStrategy {
    DESCRIBED
public:
    ConnectStrategy_Required(Ref<Bus>, Ref<ScreenHUD>, Ref<IScreenHUD_UI>, Ref<IMetricManager>);

    bool DoesAppPauseNeedTransaction() const override { return true; }
    bool MayConnect(Engine::Reachability, const Ref<WebSocket>&) const override;
    void Reset() override;
    void Connect(const Ref<WebSocket>&) override;
    void OnConnected() override { tryCounter = 0; }
    void GotWelcome() override;
    void OnError(int errorCode) override;

private:
    void ShowWaiting();
    void GiveUp();
    void OnRetry();

    SmartLogger& logger = SmartLogger::GetLogger<ConnectStrategy_Required>();
    const Ref<Bus> bus;
    const Ref<ScreenHUD> screenHUD;
    const Ref<IScreenHUD_UI> hudUX;
    const Ref<IMetricManager> metricManager;
    Weak<WebSocket> lastTried;
    int tryCounter = 0;
    bool isGivenUp = false;
};

}  // namespace Kelmo
