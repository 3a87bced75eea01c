// The commands of the mission player and its screens.
#pragma once

#include <string_view>

namespace Kelmo::MissionSignals {

inline constexpr std::string_view model_current_mission = "model://current/mission";
inline constexpr std::string_view cmd_mission_playlist_suggested_mission_tapped =
    "cmd://mission-playlist/suggested-mission/tapped";
inline constexpr std::string_view cmd_mission_aborted = "cmd://mission/aborted";
inline constexpr std::string_view PLAYLIST_READY = "cmd://mission-playlist/ready";
inline constexpr std::string_view cmd_live_battle_screen_push = "cmd://live-battle/screen/push";
inline constexpr std::string_view cmd_mission_playlist_prerender_ready = "cmd://mission-playlist/prerender-ready";
inline constexpr std::string_view cmd_adaptive_loaded = "cmd://adaptive/loaded";
inline constexpr std::string_view SHOW_QUESTION = "cmd://mission-playlist/question/show";
inline constexpr std::string_view cmd_question_go_on = "cmd://mission-playlist/question/go-on";  // it was covered
inline constexpr std::string_view cmd_mission_playlist_question_answer_and_show_dyk =
    "cmd://mission-playlist/question/answer-and-show-dyk";
inline constexpr std::string_view cmd_mission_playlist_splash_battle_baloon_throw =
    "cmd://mission-playlist/splash-battle/baloon-throw";
inline constexpr std::string_view cmd_mission_playlist_endscreen_show = "cmd://mission-playlist/endscreen/show";
inline constexpr std::string_view cmd_mission_playlist_endbattlescreen_show =
    "cmd://mission-playlist/endbattlescreen/show";
inline constexpr std::string_view cmd_mission_playlist_halftimescreen_show =
    "cmd://mission-playlist/halftimescreen/show";
inline constexpr std::string_view cmd_question_preview_endscreen_show = "cmd://question-preview/endscreen/show";
inline constexpr std::string_view cmd_mission_playlist_didyouknow_show = "cmd://mission-playlist/didyouknow/show";
inline constexpr std::string_view cmd_question_stand_above = "cmd://question/stand-above";  // by QuestionInSight
inline constexpr std::string_view cmd_mission_playlist_didyouknow_force_hide =
    "cmd://mission-playlist/didyouknow/force-hide";
inline constexpr std::string_view cmd_mission_playlist_didyouknow_neutralize_vars =
    "cmd://mission-playlist/didyouknow/neutralize-vars";
inline constexpr std::string_view cmd_mission_playlist_deactivecurrentscreen =
    "cmd://mission-playlist/deactivecurrentscreen";
inline constexpr std::string_view cmd_did_you_know_enable_next_button = "cmd://did-you-know/enable-next-button";
inline constexpr std::string_view cmd_did_you_know_next = "cmd://did-you-know/next";
inline constexpr std::string_view cmd_mission_load = "cmd://mission/load";
inline constexpr std::string_view cmd_mission_start = "cmd://mission/start";
inline constexpr std::string_view cmd_mission_id = "cmd://mission/id";
inline constexpr std::string_view cmd_mission_state_change = "cmd://mission/state/change";
inline constexpr std::string_view cmd_mission_load_lexora = "cmd://mission/load/lexora";
inline constexpr std::string_view cmd_mission_refresh_lexora = "cmd://mission/refresh/lexora";
inline constexpr std::string_view cmd_mission_refresh_lexora_finish = "cmd://mission/refresh/lexora/finish";
inline constexpr std::string_view cmd_coins_set_visible = "cmd://coins/set/visible";
inline constexpr std::string_view cmd_coins_set_audio = "cmd://coins/set/audio";
inline constexpr std::string_view cmd_mission_progress_coins_updated = "cmd://mission/progress/coins-updated";
inline constexpr std::string_view cmd_mission_progress_updated = "cmd://mission/progress/updated";
inline constexpr std::string_view cmd_mission_header_show = "cmd://mission/header/show";
inline constexpr std::string_view cmd_mission_header_hide = "cmd://mission/header/hide";
inline constexpr std::string_view cmd_mission_suggested_mission_type = "cmd://mission/suggested-mission/type";
inline constexpr std::string_view cmd_navigation_close = "cmd://navigation/close";
inline constexpr std::string_view cmd_navigation_screenstack_close = "cmd://navigation/screenstack/close";
inline constexpr std::string_view cmd_mission_reward_show = "cmd://mission/reward/show";
inline constexpr std::string_view cmd_question_answer_api_response_received =
    "cmd://question/answer/api/response/received";
inline constexpr std::string_view cmd_mission_warp_start = "cmd://mission/warp/start";
inline constexpr std::string_view cmd_mission_answer_correct_incorrect = "cmd://mission/answer-correct-incorrect";
inline constexpr std::string_view cmd_navstack_skipBack = "cmd://navstack/skipBack";
inline constexpr std::string_view cmd_navstack_reload = "cmd://navstack/reload";
inline constexpr std::string_view MissionStartScreen_Start = "MissionStartScreen_Start";
inline constexpr std::string_view MissionStartScreen_StartSuggested = "MissionStartScreen_StartSuggested";
inline constexpr std::string_view MissionStartScreen_LastQuestion = "MissionStartScreen_LastQuestion";
inline constexpr std::string_view MissionStartScreen_EndScreen = "MissionStartScreen_EndScreen";
inline constexpr std::string_view MissionStartScreen_Middle = "MissionStartScreen_Middle";
inline constexpr std::string_view cmd_chest_reward_runner = "cmd://chest-reward/runner";
inline constexpr std::string_view cmd_chest_reward_climber = "cmd://chest-reward/climber";
inline constexpr std::string_view cmd_chest_reward_header_type = "cmd//chest-reward/header/type";
inline constexpr std::string_view cmd_chest_reward_header_visibility = "cmd//chest-reward/header/visibility";
inline constexpr std::string_view cmd_chest_reward_header_removeicon = "cmd://chest-reward-/header/removeicon";

}  // namespace Kelmo::MissionSignals
