#include "app/network/network_module.h"
#include "core/signals/websocket_signals.h"
#include "net/api/network_signals.h"

namespace Kelmo {

DESCRIBE(NetworkModuleSetting)
DESCRIBE(NetworkModule,
    singletonModule(),
    inject<&T::http>(),
    providesSingleton<&T::ProvideRoutineManager>(),
    providesSingleton<&T::ProvideJsonQueue>("JSON"),
    providesSingleton<&T::ProvideAssetQueue>("Asset"),
    providesSingleton<&T::ProvideSpriteRequestManager>(),
    providesSingleton<&T::ProvideAuthService>(),
    providesSingleton<&T::ProvideAnalytics>(),
    providesSingleton<&T::ProvideBasicAuth<SafePolicy>>("SafeBasicAuth"),
    providesSingleton<&T::ProvideBasicAuth<SafestPolicy>>("SafestBasicAuth"),
    providesSingleton<&T::ProvideOAuth2<DefaultPolicy>>(),
    providesSingleton<&T::ProvideOAuth2<SafePolicy>>("SafeOAuth2"),
    providesSingleton<&T::ProvideOAuth2<SafestPolicy>>("SafestOAuth2"),
    on<&T::WhenSettingComes>(NetworkModuleSetting::cmd_NetworkModuleSetting),
    on<&T::Ping>(NetworkSignals::cmd_Ping),
    on<&T::AbortPing>(NetworkSignals::cmd_PingAbort),
    on<&T::PingWebsocket>(NetworkSignals::cmd_WssPing),
    on<&T::WhenWebsocketAnswers>(NetworkSignals::cmd_WssPingResponse))

void NetworkModule::AfterAwake() { graph->RegisterModule(*this); }

Ref<IRoutineManager> NetworkModule::ProvideRoutineManager() { return node->Add<IRoutineManager_Impl>(); }

Ref<INetworkManager> NetworkModule::ProvideJsonQueue(Ref<IRequestExecutor_WebRequest> driver,
                                                     Ref<IMetricManager> metrics) {
    return MakeQueue(driver, metrics->CreateDeltaMetric("delta://network-requests/queue/json"));
}

Ref<INetworkManager> NetworkModule::ProvideAssetQueue(Ref<IRequestExecutor_WebRequest> driver,
                                                      Ref<IMetricManager> metrics) {
    return MakeQueue(driver, metrics->CreateDeltaMetric("delta://network-requests/queue/asset"));
}

Ref<INetworkManager> NetworkModule::MakeQueue(const Ref<IRequestExecuter>& driver, DeltaMetric& inProgress) {
    constexpr int requestsUnderWay = 5;
    return Make<INetworkManager_Impl>(graph->Get<IRoutineManager>(), driver, requestsUnderWay, inProgress);
}

Ref<SpriteRequestManager> NetworkModule::ProvideSpriteRequestManager(Named<Ref<INetworkManager>, "Asset"> queue,
                                                                     Ref<IMetricManager> metrics) {
    return Make<SpriteRequestManager>(queue, *metrics, node->stage.Shared<Sprites>());
}

void NetworkModule::Ping(const std::string& url) {
    HttpRequest ping{.url = FormatText("{0}?q={1}", url, ++pingId), .timeout = 4};
    pingRequest = http->Send(std::move(ping), [bus = bus](const HttpReply& reply) {
        bus->Publish(NetworkSignals::cmd_PingResponse, reply.code);
    });
}

void NetworkModule::AbortPing() { http->Cancel(pingRequest); }

void NetworkModule::PingWebsocket() {
    const Json ping = {{"node_id", "/ping"}, {"msg", {{"id", wssPingId}}}};
    bus->Publish(WebSocketSignals::cmd_Send, ToText(ping));
}

void NetworkModule::WhenWebsocketAnswers(const Json& answer) {
    if (ValueAt(answer, "id", -1) == wssPingId) bus->Publish(NetworkSignals::cmd_WssPingStatus, true);
    ++wssPingId;
}

}  // namespace Kelmo
