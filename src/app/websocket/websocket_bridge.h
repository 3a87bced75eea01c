// Gives the websocket to the app, and the current user's token to the websocket.
#pragma once

#include "account/users/base_user.h"
#include "app/websocket/websocket_manager_impl.h"

namespace Kelmo {

class WebSocketBridge : public BehaviourV2 {
    DESCRIBED
public:
    Ref<IWebsocketManager> ProvideManager() { return manager; }

private:
    void AfterAwake() override;
    void WhenUserChangedAll(const Ref<BaseUser>&);
    void WhenUserChanged(const Ref<BaseUser>&);

    Ref<WebSocketRouter> router;
    Ref<WebSocketManager_Impl> manager;
};

}  // namespace Kelmo
