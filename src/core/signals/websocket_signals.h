// What features ask of the websocket, and the news that it brings them.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo {
class WebSocketAction;
}
namespace Kelmo::App::LiveBattle {
class RoomModelLite;
struct JackpotUpdateModel;
}  // namespace Kelmo::App::LiveBattle

namespace Kelmo::WebSocketSignals {

inline constexpr Command<bool> cmd_WebSocket_State_Changed{"cmd://web-socket/foreground"};  // is it needed?
inline constexpr Command<> cmd_WebSocket_Got_Welcome{"cmd://web-socket/got-welcome"};
inline constexpr Command<> cmd_WebSocket_Disconnected{"cmd://web-socket/disconnected"};
inline constexpr Command<> cmd_WebSocket_GivenUp{"cmd://web-socket/given-up"};  // its user waits no longer
inline constexpr Command<Ref<WebSocketAction>> cmd_Subscribe{"cmd://websocket/subscribe"};
inline constexpr Command<Ref<WebSocketAction>> cmd_Unsubscribe{"cmd://websocket/unsubscribe"};
inline constexpr Command<std::string> cmd_Send{"cmd://websocket/send"};
inline constexpr Command<Json> model_WebSocket_Welcome{"model://web-socket/welcome"};
inline constexpr const char* txn_WssClient_Connect = "txn://wss-client/connect";

}  // namespace Kelmo::WebSocketSignals

namespace Kelmo::WebSocketAppSignals {

inline constexpr Command<Json> cmd_WebSocket_Grade_Changed{"cmd://web-socket/grade-changed"};
inline constexpr Command<Json> cmd_LaunchPad_LiveBattle_PlayerUpdate{"cmd://launch-pad/live-battle/player-update"};
inline constexpr Command<Json> cmd_LaunchPad_LiveBattle_PlayerRewarded{"cmd://launch-pad/live-battle/player-rewarded"};
inline constexpr Command<Json> cmd_LiveBattle_RoomItem{"cmd://live-battle/room-item"};
inline constexpr Command<Json> cmd_LiveBattle_RoomItem_Update{"cmd://live-battle/room-item-update"};
inline constexpr Command<std::string> cmd_LiveBattle_RoomItem_Delete{"cmd://live-battle/room-item-delete"};  // the id
inline constexpr Command<Json> cmd_LiveBattle_Room{"cmd://live-battle/room"};
inline constexpr Command<Ref<App::LiveBattle::RoomModelLite>> cmd_LiveBattle_Room_Joined{
    "cmd://live-battle/room/joined"};
inline constexpr Command<Json> cmd_LiveBattle_Room_Update{"cmd://live-battle/room/update"};
inline constexpr Command<> cmd_LiveBattle_Room_KickedOut{"cmd://live-battle/room/kicked-out"};
inline constexpr Command<Json> cmd_LiveBattle_StartClient{"cmd://live-battle/room/start"};
inline constexpr Command<Json> cmd_LiveBattle_Room_ShowQuestion{"cmd://live-battle/room/show-question"};
inline constexpr Command<Json> cmd_LiveBattle_Timer_Update{"cmd://live-battle/timer/update"};
inline constexpr Command<> cmd_LiveBattle_Room_All_Answered{"cmd://live-battle/room-all-answered"};
inline constexpr Command<> cmd_LiveBattle_Room_NextRound{"cmd://live-battle/room-next-round"};
inline constexpr Command<Json> cmd_LiveBattle_Room_Rewards{"cmd://live-battle/room-rewards"};
inline constexpr Command<App::LiveBattle::JackpotUpdateModel> cmd_LiveBattle_Room_Coins{"cmd://live-battle/room/coins"};
inline constexpr Command<Json> cmd_LiveBattle_Player_Add{"cmd://live-battle/player-add"};
inline constexpr Command<Json> cmd_LiveBattle_Player_Update{"cmd://live-battle/player-update"};
inline constexpr Command<Json> cmd_LiveBattle_Player_Answer{"cmd://live-battle/player-answer"};
inline constexpr Command<std::string> cmd_LiveBattle_Player_Delete{"cmd://live-battle/player-delete"};  // the id
inline constexpr const char* txn_WssGame_Session_Reconnect = "txn://wss-game/session/reconnect";

}  // namespace Kelmo::WebSocketAppSignals
