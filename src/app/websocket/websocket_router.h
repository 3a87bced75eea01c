// Acknowledges what the server says over the websocket, and passes it on to the features over the bus.
#pragma once

#include "core/bus.h"
#include "core/smart_logger.h"
#include "engine/objects/json.h"

namespace Kelmo {

// The connection, as far as the server speaks to it.
class IWSSWelcome {
public:
    virtual ~IWSSWelcome() = default;
    virtual void GotWelcome() = 0;
    virtual void GotUnauthorized() = 0;
};

class WebSocketRouter : public Object {
    DESCRIBED
public:
    explicit WebSocketRouter(Ref<Bus> bus) : bus(std::move(bus)) {}

    void Init(const Ref<IWSSWelcome>& connection) { target = connection; }
    void OnMessage(const std::string& text);
    void OnDisconnect() { gotStartClient = gotLiveBattleRoom = false; }
    const std::string& RoomNodeId() const { return roomNodeId; }  // of the last live battle

private:
    void Handle(Json& message);
    bool ShouldHandleMessage(std::string_view type) const;
    void Route(const std::string& type, Json& message);

    SmartLogger& logger = SmartLogger::GetLogger<WebSocketRouter>();
    const Ref<Bus> bus;
    Weak<IWSSWelcome> target;
    bool gotLiveBattleRoom = false;  // since the connection stands
    bool gotStartClient = false;     // likewise
    std::string roomNodeId;
};

}  // namespace Kelmo
