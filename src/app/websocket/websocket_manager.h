// The websocket as features see it. They may also ask for it over the bus: core/signals/websocket_signals.h.
#pragma once

#include "net/request/requests.h"

namespace Kelmo {

class IWebsocketManager {
public:
    virtual ~IWebsocketManager() = default;

    virtual void SetConnectionRequired(bool) = 0;  // while it is, the user sees when it fails
    virtual void Subscribe(const Ref<WebSocketAction>&) = 0;  // also after every new connection
    virtual void Unsubscribe(const Ref<WebSocketAction>&) = 0;
    virtual void Send(const std::string& text) = 0;  // lost without a connection
};

}  // namespace Kelmo
