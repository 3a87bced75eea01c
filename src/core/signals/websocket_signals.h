// What features ask of the websocket, and the news that it brings them. News carry the server's message as Json unless
// they say otherwise.
#pragma once

#include <string_view>

namespace Kelmo::WebSocketSignals {

inline constexpr std::string_view cmd_WebSocket_State_Changed = "cmd://web-socket/foreground";  // is it needed?
inline constexpr std::string_view cmd_WebSocket_Got_Welcome = "cmd://web-socket/got-welcome";   // without a payload
inline constexpr std::string_view cmd_WebSocket_Disconnected = "cmd://web-socket/disconnected";  // likewise
inline constexpr std::string_view cmd_WebSocket_GivenUp = "cmd://web-socket/given-up";  // its user waits no longer
inline constexpr std::string_view cmd_Subscribe = "cmd://websocket/subscribe";      // with a WebSocketAction
inline constexpr std::string_view cmd_Unsubscribe = "cmd://websocket/unsubscribe";  // likewise
inline constexpr std::string_view cmd_Send = "cmd://websocket/send";                // with a text
inline constexpr std::string_view model_WebSocket_Welcome = "model://web-socket/welcome";
inline constexpr const char* txn_WssClient_Connect = "txn://wss-client/connect";

}  // namespace Kelmo::WebSocketSignals

namespace Kelmo::WebSocketAppSignals {

inline constexpr std::string_view cmd_WebSocket_Grade_Changed = "cmd://web-socket/grade-changed";
inline constexpr std::string_view cmd_LaunchPad_LiveBattle_PlayerUpdate = "cmd://launch-pad/live-battle/player-update";
inline constexpr std::string_view cmd_LaunchPad_LiveBattle_PlayerRewarded =
    "cmd://launch-pad/live-battle/player-rewarded";
inline constexpr std::string_view cmd_LiveBattle_RoomItem = "cmd://live-battle/room-item";
inline constexpr std::string_view cmd_LiveBattle_RoomItem_Update = "cmd://live-battle/room-item-update";
inline constexpr std::string_view cmd_LiveBattle_RoomItem_Delete = "cmd://live-battle/room-item-delete";  // with the id
inline constexpr std::string_view cmd_LiveBattle_Room = "cmd://live-battle/room";
inline constexpr std::string_view cmd_LiveBattle_Room_Joined = "cmd://live-battle/room/joined";  // with a RoomModelLite
inline constexpr std::string_view cmd_LiveBattle_Room_Update = "cmd://live-battle/room/update";
inline constexpr std::string_view cmd_LiveBattle_Room_KickedOut = "cmd://live-battle/room/kicked-out";  // alone
inline constexpr std::string_view cmd_LiveBattle_StartClient = "cmd://live-battle/room/start";
inline constexpr std::string_view cmd_LiveBattle_Room_ShowQuestion = "cmd://live-battle/room/show-question";
inline constexpr std::string_view cmd_LiveBattle_Timer_Update = "cmd://live-battle/timer/update";
inline constexpr std::string_view cmd_LiveBattle_Room_All_Answered = "cmd://live-battle/room-all-answered";  // alone
inline constexpr std::string_view cmd_LiveBattle_Room_NextRound = "cmd://live-battle/room-next-round";  // alone
inline constexpr std::string_view cmd_LiveBattle_Room_Rewards = "cmd://live-battle/room-rewards";
inline constexpr std::string_view cmd_LiveBattle_Room_Coins = "cmd://live-battle/room/coins";  // a JackpotUpdateModel
inline constexpr std::string_view cmd_LiveBattle_Player_Add = "cmd://live-battle/player-add";
inline constexpr std::string_view cmd_LiveBattle_Player_Update = "cmd://live-battle/player-update";
inline constexpr std::string_view cmd_LiveBattle_Player_Answer = "cmd://live-battle/player-answer";
inline constexpr std::string_view cmd_LiveBattle_Player_Delete = "cmd://live-battle/player-delete";  // with the id
inline constexpr const char* txn_WssGame_Session_Reconnect = "txn://wss-game/session/reconnect";

}  // namespace Kelmo::WebSocketAppSignals
