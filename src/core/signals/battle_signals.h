// The commands that start a battle, and those of the splash battle.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::App::SplashBattle {
class BattleItemModel;
class QuizResultModel;
class SplashBattleState;
class StudentSplashBattlesModel;
}  // namespace Kelmo::App::SplashBattle

namespace Kelmo::BattleSignals {

inline constexpr Command<> cmd_mission_start_biglivebattle_button_clicked{
    "cmd://mission/start-biglivebattle-button-clicked"};
inline constexpr Command<> cmd_mission_livebattle_on_questionWorkflow_is_built{
    "cmd://mission/livebattle-on-questionWorkflow-is-built"};
inline constexpr Command<> cmd_mission_start_splashbattle{"cmd://mission/start-splashbattle"};

// Splash battles.
inline constexpr Command<> cmd_Battle_Start{"cmd://splash-battle/start"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_Battle_Completed{"cmd://splash-battle/completed"};
inline constexpr Command<> cmd_Battle_Cancel{"cmd://splash-battle/cancel"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_Battle_Challenge{"cmd://splash-battle/challenge"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_Battle_Accept{
    "cmd://splash-battle/challenge-accepted"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_Battle_Resume{"cmd://splash-battle/resume"};
inline constexpr Command<> cmd_SplashBattle_MoreInfo{"cmd://splash-battle/more-info-modal"};
inline constexpr Command<> cmd_SplashBattleNextClicked{"cmd://splash-battle-endscreen/next/clicked"};
inline constexpr Command<> cmd_BattleExpired_Screen_Ok{"cmd://splash-battle/expired-screen/ok"};
inline constexpr Command<> cmd_Battle_GoBack_ToParent{"cmd://splash-battle/backTo/Parent"};
inline constexpr Command<Ref<App::SplashBattle::StudentSplashBattlesModel>> model_Opponents_List_Updated{
    "model://opponents-list/updated"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> model_Opponents_List_Item_Updated{
    "model://opponents-list/item/updated"};
inline constexpr Command<Ref<App::SplashBattle::SplashBattleState>> WINNER_UPDATED{
    "cmd://splash-battle/winner/updated"};
inline constexpr Command<Ref<App::SplashBattle::QuizResultModel>> cmd_Home_Answered{
    "cmd://splash-battle/home/answered"};
inline constexpr Command<Ref<App::SplashBattle::QuizResultModel>> cmd_Away_Answered{
    "cmd://splash-battle/away/answered"};
inline constexpr Command<int> cmd_Mock_MeAndGhost{"cmd://splash-battle/mock/me-and-ghost"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_BattleTile_Clicked{
    "cmd://opponents-list/battle-tile-clicked"};
inline constexpr Command<> cmd_Baloon_Animation_End{"cmd://splash-battle/animation/baloon/end"};
inline constexpr Command<Ref<Object>> model_BattleItem{"model://splash-battle/current-item"};
inline constexpr Command<Ref<App::SplashBattle::BattleItemModel>> cmd_BattleItem_Popup_Show{
    "cmd://splash-battle/battle-item/popup/show"};
inline constexpr Command<Json> cmd_WSS_SplashBattleItem{"cmd://splash-battle/item/wss"};
inline constexpr Command<Json> cmd_WSS_SplashBattleItem_Update{"cmd://splash-battle/item-update/wss"};
inline constexpr Command<Json> cmd_WSS_SplashBattleItem_Delete{"cmd://splash-battle/item-delete/wss"};
inline constexpr Command<Json> cmd_Inbox_SplashBattleItem{"cmd://splash-battle/item/inbox/notification"};
inline constexpr Command<> cmd_Halftime_Exit{"cmd://splash-battle/halftime/exit"};

inline constexpr const char* txn_Student_Start = "txn://splash-battle/student/start";
inline constexpr const char* txn_Parent_Start = "txn://splash-battle/parent/start";
inline constexpr const char* txn_Prefetch_Question = "txn://mission/prefetch-question";

}  // namespace Kelmo::BattleSignals
