// The commands and sounds of the live battle. What the server pushes is in core/signals/websocket_signals.h.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

#include <string_view>

namespace Kelmo::App::LiveBattle {

class LiveBattlePlayer;
class PlayerModel;
class PlayerUpdateModel;
class RoomItemModel;
struct JackpotUpdateModel;
struct LiveBattle_TimeBarModel;
struct LiveBattle_TimeBarUpdateModel;

namespace SignalsLiveBattle {

// The lobby.
inline constexpr Command<> model_Initialize_Room_List_UI{"model://live-battle/room-list-initialized"};
inline constexpr Command<> cmd_Room_List_UI_Initialized{"cmd://live-battle/room-list-ui-initialized"};
inline constexpr Command<Ref<RoomItemModel>> cmd_Update_Room_List_UI{"cmd://live-battle/room-update-ui"};
inline constexpr Command<> cmd_More_Info{"cmd://live-battle/room-list/more-info"};
inline constexpr Command<Ref<RoomItemModel>> cmd_LiveBattle_Start{"cmd://live-battle/start"};
inline constexpr Command<bool> cmd_LiveBattle_Workflow_enable{"cmd://live-battle/workflow/enable"};

// Joining and leaving.
inline constexpr Command<Ref<RoomItemModel>> cmd_LiveBattle_Start_ProvideRoomItemModel{
    "cmd://live-battle/start/provide-room-item"};
inline constexpr Command<bool> cmd_LiveBattle_Room_Ready{"cmd://live-battle/room/join"};
inline constexpr Command<> cmd_LiveBattle_Room_Join_Aborted{"cmd://live-battle/room/join/aborted"};
inline constexpr Command<> cmd_LiveBattle_Room_Join_Refused{"cmd://live-battle/room/join/refused"};
inline constexpr Command<> cmd_LiveBattle_Seat_Lost{"cmd://live-battle/room/seat-lost"};
inline constexpr Command<> cmd_LiveBattle_LeaveRoomModal_Open{"cmd://live-battle/leave-room-modal/open"};
inline constexpr Command<> cmd_LiveBattle_LeaveQuestionModal_Open{"cmd://live-battle/leave-question-modal/open"};
inline constexpr Command<> cmd_LiveBattle_Leave{"cmd://live-battle/leave-room/modal/leave"};
inline constexpr Command<> cmd_LiveBattle_LeaveModal_Leave{"cmd://live-battle/leave-room/leave"};
inline constexpr Command<> cmd_LiveBattle_LeaveModal_Leave_Completed{"cmd://live-battle/leave-room/leave/completed"};
inline constexpr Command<> cmd_LiveBattle_Room_Remain{"cmd://live-battle/room/remain"};
inline constexpr Command<> cmd_LiveBattle_Question_Remain{"cmd://live-battle/question/remain"};
inline constexpr Command<> cmd_LiveBattle_StateManager_GoToStartState{
    "cmd://live-battle/state-manager/go-to/start-state"};
inline constexpr Command<> cmd_LiveBattle_Kickout_Popup_Open{"cmd://live-battle/room/kickout/popup/open"};
inline constexpr Command<> cmd_LiveBattle_Kickout_Exit_Click{"cmd://live-battle/room/kickout/exit/clicked"};

// The room and its players.
inline constexpr Command<std::string> model_Current_Player_Id{"model://live-battle/current-player-id"};
inline constexpr Command<> cmd_Initialize_Room_UI{"cmd://live-battle/ui/room/enter"};
inline constexpr Command<> cmd_Update_Room_UI{"cmd://live-battle/ui/room/update"};
inline constexpr Command<> cmd_Refresh_UI{"cmd://live-battle/ui/room/refresh"};
inline constexpr Command<> cmd_Room_UI_Header_Update{"cmd://live-battle/room/ui/header/update"};
inline constexpr Command<Ref<PlayerModel>> cmd_Player_Added_UI{"cmd://live-battle/ui/player/add"};
inline constexpr Command<Ref<PlayerModel>> cmd_Player_Updated_UI{"cmd://live-battle/ui/player/update"};
inline constexpr Command<Ref<PlayerModel>> cmd_Player_Updated_Animate_UI{"cmd://live-battle/ui/player/update-animate"};
inline constexpr Command<Ref<PlayerModel>> cmd_Player_Deleted_UI{"cmd://live-battle/ui/player/delete"};
inline constexpr Command<std::string> cmd_Player_Other_Answered{"cmd://live-battle/room/ui/player/other/answered"};
inline constexpr Command<> cmd_Placeholder_Went_In_Place{"cmd://live-battle/room/ui/player/went-in-place"};
inline constexpr Command<Ref<LiveBattlePlayer>> cmd_Placeholder_Went_Out_Of_Place{
    "cmd://live-battle/room/ui/player/went-out-of-place"};
inline constexpr Command<> cmd_Player_Added_Sequence_Ended{"cmd://live-battle/room/ui/player/add-end"};
inline constexpr Command<> cmd_Player_Updated_Sequence_Ended{"cmd://live-battle/room/ui/player/update-end"};
inline constexpr Command<> cmd_Player_Deleted_Sequence_Ended{"cmd://live-battle/room/ui/player/delete-end"};
inline constexpr Command<Ref<LiveBattlePlayer>> cmd_Player_Deleted_UI_Ended{
    "cmd://live-battle/room/ui/player/delete-animation-end"};
inline constexpr Command<Ref<PlayerUpdateModel>> cmd_LiveBattle_Current_Player_Update{
    "cmd://live-battle/current-player-update"};
inline constexpr Command<Ref<PlayerUpdateModel>> cmd_LiveBattle_Points_Updated{"cmd://live-battle/points-updated"};

// Questions and their time.
inline constexpr Command<> cmd_Answer_Time_Up{"cmd://live-battle/header/answer/time/up"};
inline constexpr Command<> cmd_Answer_Time_3SecRemaining{"cmd://live-battle/header/answer/time/3-sec-remaining"};
inline constexpr Command<> cmd_Room_List_Time_Up{"cmd://live-battle/header/room/time-up"};
inline constexpr Command<> cmd_LiveBattle_Question_ApplyQuestionNumberToHeader{
    "cmd://live-battle/question/apply-number-to-header"};

// The end of a round.
inline constexpr Command<> cmd_LiveBattle_End{"cmd://live-battle/end"};
inline constexpr Command<> cmd_LiveBattle_Coinshower_End_UI{"cmd://live-battle/coinshower/end-ui"};
inline constexpr Command<> cmd_LiveBattle_Coinshower_End{"cmd://live-battle/coinshower/end"};

// The spinner turns for these.
inline constexpr const char* txn_Rooms_List = "txn://live-battle/rooms-list";
inline constexpr const char* txn_Join = "txn://live-battle/join";
inline constexpr const char* txn_Passive_Join = "txn://live-battle//passive-join";
inline constexpr const char* txn_Start = "txn://live-battle/start";

}  // namespace SignalsLiveBattle

namespace TimeBarSignals {

inline constexpr Command<LiveBattle_TimeBarModel> cmd_ApplyModel{"cmd://live-battle/header/apply-model"};
inline constexpr Command<LiveBattle_TimeBarUpdateModel> cmd_AdjustClock{"cmd://live-battle/header/apply-model/timer"};
inline constexpr Command<> cmd_NextTimeoutCounts{"cmd://livebattle/mission-header/timebar/next-timeout-counts"};
inline constexpr Command<> cmd_ClearDepleted{"cmd://livebattle/mission-header/timebar/countdown/clear-depleted"};
inline constexpr Command<> cmd_Countdown_Depleted{"cmd://livebattle/timebar/countdown-screen/time-depleted"};

}  // namespace TimeBarSignals

namespace JackpotSignals {

inline constexpr Command<JackpotUpdateModel> cmd_Jackpot_Coins_Add_Model{"cmd://jackpot/coins/add"};
inline constexpr Command<JackpotUpdateModel> cmd_Jackpot_Coins_Add_With_Animation{"cmd://jackpot/coins/add/animation"};
inline constexpr Command<> cmd_Jackpot_Coins_Burst{"cmd://jackpot/coins/burst"};
inline constexpr Command<int> cmd_jackpot_room_grow_chest{"cmd://jackpot/room-grow-chest"};
inline constexpr Command<> cmd_jackpot_room_reset_chest{"cmd://jackpot/room-reset-chest"};
inline constexpr Command<> cmd_jackpot_coin_shower{"cmd://jackpot/coin-shower"};
inline constexpr Command<> cmd_jackpot_coin_shower_off{"cmd://jackpot/coin-shower/off"};

}  // namespace JackpotSignals

namespace SignalsLiveBattleAudio {

inline constexpr std::string_view sfx_Room_Join = "sfx://live-battle/room/join";
inline constexpr std::string_view sfx_Quiz_Start_Joohoo = "sfx://live-battle/quiz/start/joohoo";
inline constexpr std::string_view sfx_Question_Time_3SecRemaining = "sfx://live-battle/question/time/3-sec-remaining";
inline constexpr std::string_view sfx_Question_Time_Up = "sfx://live-battle/question/time/up";
inline constexpr std::string_view sfx_Question_Answer_Correct = "sfx://question-answered/question-correct";
inline constexpr std::string_view sfx_Question_Answer_Fastest = "sfx://question-answered/question-correct";
inline constexpr std::string_view sfx_Question_Answer_Incorrect = "sfx://question-answered/question-incorrect";
inline constexpr std::string_view sfx_Leaderboard_Tile_Player_Up = "sfx://live-battle/leaderboard/tile/player/up";
inline constexpr std::string_view sfx_Leaderboard_Tile_Player_Answer_Fastest =
    "sfx://live-battle/leaderboard/tile/player/answer/fastest";
inline constexpr std::string_view sfx_Leaderboard_Tile_OtherPlayer_Answer_Correct =
    "sfx://live-battle/leaderboard/tile/other-player/answer/correct";
inline constexpr std::string_view sfx_Leaderboard_Tile_OtherPlayer_Answer_Incorrect =
    "sfx://live-battle/leaderboard/tile/other-player/answer/incorrect";
inline constexpr std::string_view sfx_Leaderboard_Jackpot_Player_Answer_Correct_Coins_PlusTwo =
    "sfx://live-battle/leaderboard/jackpot/player/answer/correct/coins/plus-two";
inline constexpr std::string_view sfx_Leaderboard_Jackpot_Size_Grow = "sfx://live-battle/leaderboard/jackpot/size/grow";
inline constexpr std::string_view sfx_EndScreen_Loop_Waiting_For_Players =
    "sfx://live-battle/end-screen/loop/waiting-for-players";
inline constexpr std::string_view sfx_EndScreen_Jackpot_Coins_Shower =
    "sfx://live-battle/end-screen/jackpot/coins/shower";
inline constexpr std::string_view sfx_EndScreen_Tile_Players_Coins = "sfx://live-battle/end-screen/tile/players/coins";
inline constexpr std::string_view sfx_EndScreen_Party = "sfx://live-battle/end-screen/party";

}  // namespace SignalsLiveBattleAudio

}  // namespace Kelmo::App::LiveBattle
