// Streams the log to a test server, where the configuration names one, so that testers can watch a device.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/configuration.h"
#include "core/config/url_configuration.h"
#include "core/logging_config.h"
#include "engine/device/device.h"
#include "engine/websocket/websocket.h"

namespace Kelmo {

// The levels that testers need, which hold only where there is such a server.
class RemoteLoggingConfig : public LoggingConfig {
    DESCRIBED
    void OnCreated() override;
};

class LoggingWebSocketClient : public BehaviourV2 {
    DESCRIBED
public:
    void Log(const std::string& line);  // waits for a connection; while this is switched off, nothing is kept

private:
    void AfterAwake() override;
    void OnEnabled() override { Start(LifeCheck()); }
    void OnUpdate(float) override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void Initialize(const std::string& wssLoggingUrl);
    void OnOpened();
    Routine LifeCheck();
    void Check(Engine::Reachability before, Engine::Reachability now);

    Ref<IConfiguration> config;
    Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<Device> device;
    Ref<WebSocket> webSocket;
    bool hasGreeted = false;  // the server wants to know first who sends
    std::vector<std::string> unsentLogs;
    const AbstractHandler* handler = nullptr;  // of the log, for as long as this is there
};

}  // namespace Kelmo
