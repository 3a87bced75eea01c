// Brings the request road into the object graph, and tells on demand whether the network is there.
#pragma once

#include "app/analytics/analytics_service.h"
#include "core/behaviour_v2.h"
#include "net/api/api_service.h"
#include "net/assets/sprite_request_manager.h"

namespace Kelmo {

// What the server wishes of the network. There is only one way to send requests so far, so nobody asks for it.
class NetworkModuleSetting : public Object {
    DESCRIBED
public:
    static constexpr Command<Ref<NetworkModuleSetting>> cmd_NetworkModuleSetting{"cmd://NetworkModuleSetting"};

    bool use_http2 = false;
    bool use_native_json = false;
    bool use_native_asset = false;
};

class NetworkModule : public BehaviourV2 {
    DESCRIBED
public:
    Ref<IRoutineManager> ProvideRoutineManager();
    Ref<INetworkManager> ProvideJsonQueue(Ref<IRequestExecutor_WebRequest>, Ref<IMetricManager>);
    Ref<INetworkManager> ProvideAssetQueue(Ref<IRequestExecutor_WebRequest>, Ref<IMetricManager>);
    Ref<SpriteRequestManager> ProvideSpriteRequestManager(Named<Ref<INetworkManager>, "Asset">, Ref<IMetricManager>);
    Ref<IAuthService> ProvideAuthService(Ref<AuthService> service) { return service; }
    Ref<IAnalytics> ProvideAnalytics(Ref<AnalyticsService> service) { return service; }

    template <ResponseCodePolicy policy>
    Ref<IApiService> ProvideBasicAuth(Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config) {
        return Make<BasicApiService>(hud, config, policy);
    }
    template <ResponseCodePolicy policy>
    Ref<IApiService> ProvideOAuth2(Ref<IAuthService> auth, Ref<ScreenHUD> hud, Ref<ILocaleConfiguration> config) {
        return Make<OAuth2ApiService>(auth, hud, config, policy);
    }

    void Ping(const std::string& url);
    void AbortPing();
    void PingWebsocket();
    void WhenWebsocketAnswers(const Json&);

    Ref<NetworkModuleSetting> setting = Make<NetworkModuleSetting>();  // the latest

private:
    void AfterAwake() override;
    void WhenSettingComes(const Ref<NetworkModuleSetting>& latest) { setting = latest; }
    Ref<INetworkManager> MakeQueue(const Ref<IRequestExecuter>&, DeltaMetric& inProgress);

    Ref<Http> http;
    int pingId = 0;  // makes each address a new one, which no cache knows
    int pingRequest = 0;
    int wssPingId = 0;
};

}  // namespace Kelmo
