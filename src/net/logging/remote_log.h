// Streams the log to a test server, where the configuration names one, so that testers can watch a device.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "core/config/url_configuration.h"
#include "engine/device/device.h"
#include "engine/websocket/websocket.h"

namespace Kelmo {

class LoggingWebSocketClient : public BehaviourV2 {
    DESCRIBED
public:
    void Log(const std::string& line);  // waits for a connection

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnDestroyed() override;

    void Initialize(const std::string& wssLoggingUrl);
    void OnOpened();
    Routine LifeCheck();
    void Check(Engine::Reachability before, Engine::Reachability now);

    Ref<IConfiguration> config;
    Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<Device> device;
    Ref<WebSocket> webSocket;
    std::vector<std::string> unsentLogs;
    const AbstractHandler* handler = nullptr;  // of the log, for as long as this is there
};

}  // namespace Kelmo
