#include "app/websocket/websocket_router.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/preview_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/websocket_signals.h"
#include "engine/objects/parse_json.h"
#include "home/inbox/inbox_manager.h"
#include "net/api/network_signals.h"

namespace Kelmo {

DESCRIBE(WebSocketRouter, singleton(), constructor<T, Ref<Bus>>())

namespace {

// What a command carries tells which part of the message it gets.
struct RouteOfType {
    constexpr RouteOfType(std::string_view type, const Command<Json>& command) : type(type), command(command) {}
    constexpr RouteOfType(std::string_view type, const Command<std::string>& command)
        : type(type), command(command), payload(Id) {}
    constexpr RouteOfType(std::string_view type, const Command<>& command)
        : type(type), command(command), payload(Nothing) {}

    std::string_view type, command;
    enum { Message, Id, Nothing } payload = Message;
};

using namespace WebSocketAppSignals;
constexpr RouteOfType routesOfTypes[] = {
    {"VitrakHome", HomeSignals::cmd_missions_featured_status},
    {"OrvantaHome", HomeSignals::cmd_orvanta_home_wss},
    {"WeekGoalWSS_Created", HomeSignals::cmd_orvanta_home_goal_wss},
    {"WeekGoalWSS_Deleted", HomeSignals::cmd_orvanta_home_goal_wss},
    {"WeekendStreak_Achieved", HomeSignals::cmd_orvanta_home_weekend_bonus_wss},
    {"Grade_Change", cmd_WebSocket_Grade_Changed},
    {"Family_Changed", UserSignals::cmd_FamilyChanged},
    {"UserNotification", NotificationSignals::cmd_WSS_UserNotification},
    {"Message_Deleted", App::Inbox::InboxSignals::cmd_WSS_Message_Deleted},
    {"PreFetchedData", NetworkSignals::cmd_PreFetchedData},
    {"Question_Preview", PreviewSignals::cmd_WSS_Preview_Question},
    {"Quiz_Preview", PreviewSignals::cmd_WSS_Preview_Quiz},
    {"WSS_Pong", NetworkSignals::cmd_WssPingResponse},
    {"SplashBattleItem", BattleSignals::cmd_WSS_SplashBattleItem},
    {"SplashBattleItem_Update", BattleSignals::cmd_WSS_SplashBattleItem_Update},
    {"SplashBattleItem_Delete", BattleSignals::cmd_WSS_SplashBattleItem_Delete},
    {"LaunchPad_Update", cmd_LaunchPad_LiveBattle_PlayerUpdate},
    {"LaunchPad_Rewarded", cmd_LaunchPad_LiveBattle_PlayerRewarded},
    {"LiveBattleRoomItem", cmd_LiveBattle_RoomItem},
    {"LiveBattleRoomItem_Update", cmd_LiveBattle_RoomItem_Update},
    {"LiveBattleRoomItem_Delete", cmd_LiveBattle_RoomItem_Delete},
    {"LiveBattleRoom", cmd_LiveBattle_Room},
    {"LiveBattleRoom", cmd_LiveBattle_RoomItem_Update},
    {"LiveBattleRoom_Update", cmd_LiveBattle_Room_Update},
    {"LiveBattleRoom_StartClient", cmd_LiveBattle_StartClient},
    {"LiveBattleRoom_ShowQuestion", cmd_LiveBattle_Room_ShowQuestion},
    {"LiveBattleRoom_TimerUpdate", cmd_LiveBattle_Timer_Update},
    {"LiveBattleRoom_All_Answered", cmd_LiveBattle_Room_All_Answered},
    {"LiveBattleRoom_NextRound", cmd_LiveBattle_Room_NextRound},
    {"LiveBattleRoom_Reward", cmd_LiveBattle_Room_Rewards},
    {"LiveBattleRoom_KickedOut", cmd_LiveBattle_Room_KickedOut},
    {"LiveBattlePlayer_Join", cmd_LiveBattle_Player_Add},
    {"LiveBattlePlayer_Update", cmd_LiveBattle_Player_Update},
    {"LiveBattlePlayer_Answer", cmd_LiveBattle_Player_Answer},
    {"LiveBattlePlayer_Leave", cmd_LiveBattle_Player_Delete},
};

constexpr std::string_view preStartClientBlacklist[] = {
    "LiveBattleRoom_ShowQuestion", "LiveBattleRoom_All_Answered", "LiveBattleRoom_Reward"};
constexpr std::string_view preLiveBattleRoomBlacklist[] = {
    "LiveBattleRoom_ShowQuestion", "LiveBattleRoom_All_Answered", "LiveBattleRoom_Reward",    "LiveBattlePlayer_Join",
    "LiveBattlePlayer_Answer",     "LiveBattlePlayer_Leave",      "LiveBattleRoom_Update"};

}  // namespace

// As the server sends it: an object, or a text that holds one.
static Json MessageIn(const Json& envelope) {
    const auto message = envelope.find("msg");
    if (message == envelope.end()) return {};
    return message->is_string() ? Engine::ParseJson(message->get_ref<const std::string&>()) : *message;
}

void WebSocketRouter::OnMessage(const std::string& text) {
    const Json envelope = Engine::ParseJson(text);
    if (!envelope.is_object()) return;
    Json message = MessageIn(envelope);
    if (!message.is_object()) return;
    const std::string ack = ValueAt<std::string>(envelope, "ack");
    logger.Debug("Dequeing message: Data: {0} {1}", ToText(message), ack);
    bus->Publish(WebSocketSignals::cmd_Send, R"({"action": "ack", "msg": ")" + ack + R"("})");
    Handle(message);
}

void WebSocketRouter::Handle(Json& message) {
    const auto type = ValueAt<std::string>(message, "type");
    if (type == "LiveBattleRoom") {
        gotLiveBattleRoom = true;
        roomNodeId = ValueAt<std::string>(message, "node_id");
    }
    if (type == "LiveBattleRoom_StartClient") gotStartClient = true;
    if (!ShouldHandleMessage(type)) return logger.Debug("Not handling message of type: {0} in current state", type);
    Route(message);
}

bool WebSocketRouter::ShouldHandleMessage(std::string_view type) const {
    const auto holds = [type](const auto& list) { return std::ranges::find(list, type) != std::end(list); };
    return (gotLiveBattleRoom || !holds(preLiveBattleRoomBlacklist)) &&
           (gotStartClient || !holds(preStartClientBlacklist));
}

void WebSocketRouter::Route(Json& message) {
    const auto type = ValueAt<std::string>(message, "type");
    logger.Debug("WSS route received: {0}", type);
    if (type == "WssConnect") return;
    if (type == "Unauthorized") return target.Get()->GotUnauthorized();
    if (type == "WssWelcome") {
        target.Get()->GotWelcome();
        bus->Publish(WebSocketSignals::cmd_WebSocket_Got_Welcome);
        return bus->Publish(WebSocketSignals::model_WebSocket_Welcome, message);
    }
    if (type == "Message_Received") {
        const auto inner = message.find("message");
        if (inner == message.end() || !inner->is_object()) return;
        message["type"] = ValueAt<std::string>(*inner, "type");
        return bus->Publish(App::Inbox::InboxSignals::cmd_WSS_Message_Received, message);
    }

    bool isKnown = false;
    for (const RouteOfType& route : routesOfTypes) {
        if (route.type != type) continue;
        isKnown = true;
        if (route.payload == RouteOfType::Message) bus->Publish(route.command, message);
        if (route.payload == RouteOfType::Nothing) bus->Publish(route.command);
        if (route.payload == RouteOfType::Id && message.contains("id"))
            bus->Publish(route.command, ValueAt<std::string>(message, "id"));
    }
    if (isKnown) return;
    if (type.starts_with("Message_")) return bus->Publish(App::Inbox::InboxSignals::cmd_WSS_Message_Received, message);
    logger.Warning("Unhandled type: {0}", type);
}

}  // namespace Kelmo
