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

class IWSSMessageRouter {
public:
    virtual ~IWSSMessageRouter() = default;

    virtual void Init(const Ref<IWSSWelcome>& connection) = 0;
    virtual void OnMessage(const std::string& text) = 0;
    virtual void OnDisconnect() = 0;
    virtual const std::string& RoomNodeId() const = 0;  // of the last live battle
};

class WebSocketRouter : public Object, public IWSSMessageRouter {
    DESCRIBED
public:
    explicit WebSocketRouter(Ref<Bus> bus) : bus(std::move(bus)) {}

    void Init(const Ref<IWSSWelcome>& connection) override { target = connection; }
    void OnMessage(const std::string& text) override;
    void OnDisconnect() override { gotStartClient = gotLiveBattleRoom = false; }
    const std::string& RoomNodeId() const override { return roomNodeId; }

    void Route(Json& message);  // to whoever waits for its "type", without a receipt and whatever has come before

private:
    void Handle(Json& message);
    bool ShouldHandleMessage(std::string_view type) const;

    SmartLogger& logger = SmartLogger::GetLogger<WebSocketRouter>();
    const Ref<Bus> bus;
    Weak<IWSSWelcome> target;
    bool gotLiveBattleRoom = false;  // since the connection stands
    bool gotStartClient = false;     // likewise
    std::string roomNodeId;
};

}  // namespace Kelmo
