// Feeds what a test node says into the app's websocket router, one message a frame.
#pragma once

#include "app/websocket/websocket_router.h"
#include "core/behaviour_v2.h"
#include "core/config/locale_configuration.h"
#include "engine/websocket/websocket.h"

namespace Kelmo::TDD {

class WebsocketTester : public BehaviourV2, public IWSSWelcome {
    DESCRIBED

public:
    void connectToUrl(const std::string& url);  // below the test node; returns when the attempt has ended

    void GotWelcome() override {}
    void GotUnauthorized() override {}

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnDestroyed() override { Close(); }

    void Connect(const std::string& url);
    void Close();

    Ref<ILocaleConfiguration> localeConfig;
    Ref<WebSocketRouter> router;
    std::string socketURLPath;
    Ref<WebSocket> websocket;
};

}  // namespace Kelmo::TDD
