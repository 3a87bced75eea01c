// The commands of the mission player and its screens.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

#include <string_view>

namespace Engine {
struct Vec2;
}
namespace Kelmo::App::Mission {
class AnswerActionParameters;
class MissionProgressState;
class QuizModel;
struct IMissionScreenModel;
}  // namespace Kelmo::App::Mission
namespace Kelmo::App::SplashBattle {
class QuizResultModel;
}

namespace Kelmo::MissionSignals {

inline constexpr Command<> model_current_mission{"model://current/mission"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_mission_playlist_suggested_mission_tapped{
    "cmd://mission-playlist/suggested-mission/tapped"};
inline constexpr Command<> cmd_mission_aborted{"cmd://mission/aborted"};
inline constexpr Command<> PLAYLIST_READY{"cmd://mission-playlist/ready"};
inline constexpr Command<> cmd_live_battle_screen_push{"cmd://live-battle/screen/push"};
inline constexpr Command<> cmd_mission_playlist_prerender_ready{"cmd://mission-playlist/prerender-ready"};
inline constexpr Command<> cmd_adaptive_loaded{"cmd://adaptive/loaded"};
inline constexpr Command<App::Mission::IMissionScreenModel> SHOW_QUESTION{"cmd://mission-playlist/question/show"};
inline constexpr Command<> cmd_question_go_on{"cmd://mission-playlist/question/go-on"};  // it was covered
inline constexpr Command<Ref<App::Mission::AnswerActionParameters>> cmd_mission_playlist_question_answer_and_show_dyk{
    "cmd://mission-playlist/question/answer-and-show-dyk"};
inline constexpr Command<Ref<App::SplashBattle::QuizResultModel>> cmd_mission_playlist_splash_battle_baloon_throw{
    "cmd://mission-playlist/splash-battle/baloon-throw"};
inline constexpr Command<App::Mission::IMissionScreenModel> cmd_mission_playlist_endscreen_show{
    "cmd://mission-playlist/endscreen/show"};
inline constexpr Command<App::Mission::IMissionScreenModel> cmd_mission_playlist_endbattlescreen_show{
    "cmd://mission-playlist/endbattlescreen/show"};
inline constexpr Command<App::Mission::IMissionScreenModel> cmd_mission_playlist_halftimescreen_show{
    "cmd://mission-playlist/halftimescreen/show"};
inline constexpr Command<App::Mission::IMissionScreenModel> cmd_question_preview_endscreen_show{
    "cmd://question-preview/endscreen/show"};
inline constexpr Command<App::Mission::IMissionScreenModel> cmd_mission_playlist_didyouknow_show{
    "cmd://mission-playlist/didyouknow/show"};
inline constexpr Command<Vec2> cmd_question_stand_above{"cmd://question/stand-above"};  // a card and its guest
inline constexpr Command<> cmd_mission_playlist_didyouknow_force_hide{"cmd://mission-playlist/didyouknow/force-hide"};
inline constexpr Command<> cmd_mission_playlist_didyouknow_neutralize_vars{
    "cmd://mission-playlist/didyouknow/neutralize-vars"};
inline constexpr Command<> cmd_mission_playlist_deactivecurrentscreen{"cmd://mission-playlist/deactivecurrentscreen"};
inline constexpr Command<> cmd_did_you_know_enable_next_button{"cmd://did-you-know/enable-next-button"};
inline constexpr Command<> cmd_did_you_know_next{"cmd://did-you-know/next"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_mission_load{"cmd://mission/load"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_mission_start{"cmd://mission/start"};
inline constexpr Command<std::string> cmd_mission_id{"cmd://mission/id"};
inline constexpr Command<std::string> cmd_mission_state_change{"cmd://mission/state/change"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_mission_load_lexora{"cmd://mission/load/lexora"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_mission_refresh_lexora{"cmd://mission/refresh/lexora"};
inline constexpr Command<> cmd_mission_refresh_lexora_finish{"cmd://mission/refresh/lexora/finish"};
inline constexpr Command<bool> cmd_coins_set_visible{"cmd://coins/set/visible"};
inline constexpr Command<bool> cmd_coins_set_audio{"cmd://coins/set/audio"};
inline constexpr Command<Ref<App::Mission::MissionProgressState>> cmd_mission_progress_coins_updated{
    "cmd://mission/progress/coins-updated"};
inline constexpr Command<Ref<App::Mission::MissionProgressState>> cmd_mission_progress_updated{
    "cmd://mission/progress/updated"};
inline constexpr Command<> cmd_mission_header_show{"cmd://mission/header/show"};
inline constexpr Command<> cmd_mission_header_hide{"cmd://mission/header/hide"};
inline constexpr Command<std::string> cmd_mission_suggested_mission_type{"cmd://mission/suggested-mission/type"};
inline constexpr Command<> cmd_navigation_close{"cmd://navigation/close"};
inline constexpr Command<> cmd_navigation_screenstack_close{"cmd://navigation/screenstack/close"};
inline constexpr Command<> cmd_mission_reward_show{"cmd://mission/reward/show"};
inline constexpr Command<> cmd_question_answer_api_response_received{"cmd://question/answer/api/response/received"};
inline constexpr Command<> cmd_mission_warp_start{"cmd://mission/warp/start"};
inline constexpr Command<bool> cmd_mission_answer_correct_incorrect{"cmd://mission/answer-correct-incorrect"};
inline constexpr Command<bool> cmd_navstack_skipBack{"cmd://navstack/skipBack"};
inline constexpr Command<> cmd_navstack_reload{"cmd://navstack/reload"};
inline constexpr std::string_view MissionStartScreen_Start = "MissionStartScreen_Start";
inline constexpr std::string_view MissionStartScreen_StartSuggested = "MissionStartScreen_StartSuggested";
inline constexpr std::string_view MissionStartScreen_LastQuestion = "MissionStartScreen_LastQuestion";
inline constexpr std::string_view MissionStartScreen_EndScreen = "MissionStartScreen_EndScreen";
inline constexpr std::string_view MissionStartScreen_Middle = "MissionStartScreen_Middle";
inline constexpr Command<> cmd_chest_reward_runner{"cmd://chest-reward/runner"};
inline constexpr Command<> cmd_chest_reward_climber{"cmd://chest-reward/climber"};
inline constexpr Command<bool> cmd_chest_reward_header_type{"cmd//chest-reward/header/type"};
inline constexpr Command<bool> cmd_chest_reward_header_visibility{"cmd//chest-reward/header/visibility"};
inline constexpr Command<> cmd_chest_reward_header_removeicon{"cmd://chest-reward-/header/removeicon"};

}  // namespace Kelmo::MissionSignals
