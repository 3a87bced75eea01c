// Keeps one websocket for whoever is logged in.
#pragma once

#include "app/websocket/connect_strategies.h"
#include "app/websocket/websocket_manager.h"
#include "app/websocket/websocket_router.h"
#include "core/behaviour_v2.h"
#include "core/config/url_configuration.h"
#include "net/api/auth_service.h"

namespace Kelmo {

// activeClient tells whether a client is wanted, websocket whether there is one at the moment, and
// wssNeeded which strategy looks after it. They change separately: a pause drops the socket but
// leaves the other two.
class WebSocketManager_Impl : public BehaviourV2, public IWebsocketManager, public IWSSWelcome {
    DESCRIBED
public:
    void Init(const Ref<IWSSMessageRouter>&);
    // Starts over even when the token is the same, and does nothing while the websocket URL is
    // empty.
    void SetAccessToken(const std::string&);  // empty when nobody is logged in

    void SetConnectionRequired(bool) override;
    void Subscribe(const Ref<WebSocketAction>&) override;
    void Unsubscribe(const Ref<WebSocketAction>&) override;
    void Send(const std::string& text) override;

private:
    void GotWelcome() override;
    void GotUnauthorized() override;
    void WhenTokenRenewed();
    void OnUpdate(float) override;
    void OnAppPaused(bool) override;

    void BeginClient();  // and watches over it
    void EndClient();
    void MakeClient();
    void DropClient(int code, const std::string& reason);
    void CloseByChoice(int code, const std::string& reason);
    Routine LifeCheck();
    void Check(Engine::Reachability before, Engine::Reachability now);

    void OnOpened();
    void OnClosed(int code, const std::string& reason);
    void OnFailed(const std::string& error);

    Ref<Device> device;
    Ref<IConfiguration> config;
    Ref<ILocaleConfiguration> localeConfig;
    Ref<IMetricManager> metricManager;
    Ref<ScreenHUD> screenHUD;
    Ref<IAuthService> authService;
    Ref<ConnectStrategy_Silent> silentConnectStrategy;
    Ref<ConnectStrategy_Required> requiredConnectStrategy;
    Ref<KelmoURLConfiguration> urlConfiguration;

    Ref<IWSSMessageRouter> router;
    // One of the two above. The silent one keeps its grown pause across a switch; the required one
    // is reset when it is left.
    Ref<IConnectStrategy> connectStrategy;
    bool wssNeeded = false;
    // Outlives the socket, so that the next one can be built from it.
    std::string accessToken;
    Ref<OAuth2Token> refused;  // until it is renewed, or somebody else comes
    std::map<std::string, Ref<WebSocketAction>> actionsOnConnect;  // by their channel
    // Null once dropped, until Check or BeginClient makes another. One that reports its own close
    // stays here and is connected again.
    Ref<WebSocket> websocket;
    Ref<RoutineJob> lifeCheck;
    bool activeClient = false;  // also while the app is paused
};

}  // namespace Kelmo
