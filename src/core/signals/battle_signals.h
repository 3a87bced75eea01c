// The commands that start a battle, and those of the splash battle.
#pragma once

#include <string_view>

namespace Kelmo::BattleSignals {

inline constexpr std::string_view cmd_mission_start_biglivebattle_button_clicked =
    "cmd://mission/start-biglivebattle-button-clicked";
inline constexpr std::string_view cmd_mission_livebattle_on_questionWorkflow_is_built =
    "cmd://mission/livebattle-on-questionWorkflow-is-built";
inline constexpr std::string_view cmd_mission_start_splashbattle = "cmd://mission/start-splashbattle";

// Splash battles.
inline constexpr std::string_view cmd_Battle_Start = "cmd://splash-battle/start";
inline constexpr std::string_view cmd_Battle_Completed = "cmd://splash-battle/completed";
inline constexpr std::string_view cmd_Battle_Cancel = "cmd://splash-battle/cancel";
inline constexpr std::string_view cmd_Battle_Challenge = "cmd://splash-battle/challenge";
inline constexpr std::string_view cmd_Battle_Accept = "cmd://splash-battle/challenge-accepted";
inline constexpr std::string_view cmd_Battle_Resume = "cmd://splash-battle/resume";
inline constexpr std::string_view cmd_SplashBattle_MoreInfo = "cmd://splash-battle/more-info-modal";
inline constexpr std::string_view cmd_SplashBattleNextClicked = "cmd://splash-battle-endscreen/next/clicked";
inline constexpr std::string_view cmd_BattleExpired_Screen_Ok = "cmd://splash-battle/expired-screen/ok";
inline constexpr std::string_view cmd_Battle_GoBack_ToParent = "cmd://splash-battle/backTo/Parent";
inline constexpr std::string_view model_Opponents_List_Updated = "model://opponents-list/updated";
inline constexpr std::string_view model_Opponents_List_Item_Updated = "model://opponents-list/item/updated";
inline constexpr std::string_view WINNER_UPDATED = "cmd://splash-battle/winner/updated";
inline constexpr std::string_view cmd_Home_Answered = "cmd://splash-battle/home/answered";
inline constexpr std::string_view cmd_Away_Answered = "cmd://splash-battle/away/answered";
inline constexpr std::string_view cmd_Mock_MeAndGhost = "cmd://splash-battle/mock/me-and-ghost";
inline constexpr std::string_view cmd_BattleTile_Clicked = "cmd://opponents-list/battle-tile-clicked";
inline constexpr std::string_view cmd_Baloon_Animation_End = "cmd://splash-battle/animation/baloon/end";
inline constexpr std::string_view model_BattleItem = "model://splash-battle/current-item";
inline constexpr std::string_view cmd_BattleItem_Popup_Show = "cmd://splash-battle/battle-item/popup/show";
inline constexpr std::string_view cmd_WSS_SplashBattleItem = "cmd://splash-battle/item/wss";
inline constexpr std::string_view cmd_WSS_SplashBattleItem_Update = "cmd://splash-battle/item-update/wss";
inline constexpr std::string_view cmd_WSS_SplashBattleItem_Delete = "cmd://splash-battle/item-delete/wss";
inline constexpr std::string_view cmd_Inbox_SplashBattleItem = "cmd://splash-battle/item/inbox/notification";
inline constexpr std::string_view cmd_Halftime_Exit = "cmd://splash-battle/halftime/exit";

inline constexpr const char* txn_Student_Start = "txn://splash-battle/student/start";
inline constexpr const char* txn_Parent_Start = "txn://splash-battle/parent/start";
inline constexpr const char* txn_Prefetch_Question = "txn://mission/prefetch-question";

}  // namespace Kelmo::BattleSignals
