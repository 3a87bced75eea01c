// The commands of home, content tree and missions. Publisher and subscriber use the same constant, so that odd
// spellings stay equal on both sides.
#pragma once

#include <string_view>

namespace Kelmo::MissionSignals {

// Home
inline constexpr std::string_view cmd_home_ready = "cmd://home/ready";
inline constexpr std::string_view cmd_orvanta_home_pass0 = "cmd://orvanta-home/pass0";
inline constexpr std::string_view cmd_orvanta_home_pass1 = "cmd://orvanta-home/pass1";
inline constexpr std::string_view model_orvanta_home = "model://orvanta-home";
inline constexpr std::string_view model_orvanta_home_tabs = "model://orvanta-home/tabs";
inline constexpr std::string_view cmd_live_battle = "cmd://live-battle";
inline constexpr std::string_view cmd_splash_battle = "cmd://splash-battle";
inline constexpr std::string_view cmd_weekend_bonus = "cmd://weekend-bonus";
inline constexpr std::string_view cmd_orvanta_home_goal = "cmd://orvanta-home/goal";
inline constexpr std::string_view cmd_orvanta_home_wss = "cmd://orvanta-home/wss";
inline constexpr std::string_view cmd_orvanta_home_goal_wss = "cmd://orvanta-home/goal/wss";
inline constexpr std::string_view cmd_achievement_award_wss = "cmd://achievement/award/wss";
inline constexpr std::string_view cmd_orvanta_home_weekend_bonus_wss = "cmd://orvanta-home/weekend-bonus/wss";
inline constexpr std::string_view cmd_orvanta_home_infoWidget = "cmd://orvanta-home/infoWidget";
inline constexpr std::string_view cmd_orvanta_home_show_lexora = "cmd://orvanta-home/show-lexora";
inline constexpr std::string_view cmd_orvanta_home_show_lexora_provider_screen =
    "cmd://orvanta-home/show-lexora/provider-screen";
inline constexpr std::string_view cmd_orvanta_homeV3_lexora = "cmd://orvanta-homeV3/lexora";
inline constexpr std::string_view cmd_orvanta_homeV3_onboarding = "cmd://orvanta-homeV3/onboarding";
inline constexpr std::string_view cmd_home_refresh = "cmd://home/refresh";
inline constexpr std::string_view cmd_home_Goal = "cmd://home/Goal";
inline constexpr std::string_view cmd_home_progress_updated = "cmd://home/progress/updated";
inline constexpr std::string_view model_special_mission_priority_ordering = "model://special-mission/priority-ordering";
inline constexpr std::string_view model_splash_battle_featured = "model://splash-battle/featured";
inline constexpr std::string_view model_big_live_battle_featured = "model://big-live-battle/featured";
inline constexpr std::string_view model_goodie_shop_featured = "model://goodie-shop/featured";
inline constexpr std::string_view cmd_missions_featured_status = "cmd://missions/featured/status";

// Content tree
inline constexpr std::string_view model_content_tree_root = "model://content-tree/root";
inline constexpr std::string_view model_content_root_featured_trainers = "model://content-root/featured-trainers";
inline constexpr std::string_view cmd_content_tree_banners = "cmd://content-tree/banners";
inline constexpr std::string_view cmd_content_tree_lexora = "cmd://content-tree/lexora";
inline constexpr std::string_view model_content_tree_featured_ui_ready = "model://content-tree/featured/ui-ready";
inline constexpr std::string_view model_content_tree_root_subject = "model://content-tree/root/subject";
inline constexpr std::string_view model_content_tree_root_subject_show_choose_provider =
    "model://content-tree/root/subject/show/choose/provider";
inline constexpr std::string_view model_content_tree_root_subject_tab = "model://content-tree/root/subject/tab";
inline constexpr std::string_view model_content_tree_root_subject_category_card_mission_trainer =
    "model://content-tree/root/subject/category/card-mission-trainer";
inline constexpr std::string_view model_content_tree_card_mission_onboarding_done =
    "model://content-tree/card-mission/onboarding/done";
inline constexpr std::string_view cmd_mission_item_tapped = "cmd://mission-item/tapped";
inline constexpr std::string_view cmd_tree_node_tapped = "cmd://tree-node/tapped";
inline constexpr std::string_view cmd_content_root = "cmd://content-root";
inline constexpr std::string_view model_content_root_subject_category = "model://content-root/subject/category";
inline constexpr std::string_view model_content_root_subject_tab_category = "model://content-root/subject/tab-category";
inline constexpr std::string_view model_content_root_category = "model://content-root/category";
inline constexpr std::string_view model_content_root_tab_category = "model://content-root/tab-category";
inline constexpr std::string_view model_content_root_trainer = "model://content-root/trainer";
inline constexpr std::string_view cmd_content_root_trainer_refresh = "cmd://content-root/trainer/refresh";
inline constexpr std::string_view cmd_content_root_subject_item_tapped = "cmd://content-root/subject-item/tapped";
inline constexpr std::string_view cmd_content_root_tab_category_item_tapped =
    "cmd://content-root/tab-category-item/tapped";
inline constexpr std::string_view cmd_content_root_category_item_tapped = "cmd://content-root/category-item/tapped";
inline constexpr std::string_view cmd_content_root_card_mission_tapped = "cmd://content-root/card-mission/tapped";
inline constexpr std::string_view cmd_content_root_card_mission_tapped_mission_model =
    "cmd://content-root/card-mission/tapped-mission-model";
inline constexpr std::string_view cmd_content_root_trainer_item_tapped = "cmd://content-root/trainer-item/tapped";
inline constexpr std::string_view cmd_content_root_mission_trainer_item_tapped =
    "cmd://content-root/mission-trainer-item/tapped";
inline constexpr std::string_view cmd_content_root_quiz_item_tapped = "cmd://content-root/quiz-item/tapped";
inline constexpr std::string_view cmd_content_root_refresh = "cmd://content-root/refresh";
inline constexpr std::string_view cmd_content_root_subject_item_refresh = "cmd://content-root/subject-item/refresh";
inline constexpr std::string_view cmd_content_root_category_item_refresh = "cmd://content-root/category-item/refresh";
inline constexpr std::string_view cmd_content_root_trainer_item_refresh = "cmd://content-root/trainer-item/refresh";

// Mission player
inline constexpr std::string_view model_current_mission = "model://current/mission";
inline constexpr std::string_view cmd_mission_playlist_suggested_mission_tapped =
    "cmd://mission-playlist/suggested-mission/tapped";
inline constexpr std::string_view cmd_mission_aborted = "cmd://mission/aborted";
inline constexpr std::string_view PLAYLIST_READY = "cmd://mission-playlist/ready";
inline constexpr std::string_view cmd_live_battle_screen_push = "cmd://live-battle/screen/push";
inline constexpr std::string_view cmd_mission_playlist_prerender_ready = "cmd://mission-playlist/prerender-ready";
inline constexpr std::string_view cmd_adaptive_loaded = "cmd://adaptive/loaded";
inline constexpr std::string_view SHOW_QUESTION = "cmd://mission-playlist/question/show";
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
inline constexpr std::string_view cmd_mission_instructions_open = "cmd://mission/instructions/open";  // with a GETRequest
inline constexpr std::string_view model_instructions_in_game_received = "model://instructions/in-game/received";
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

// Animation states of the mission start screen
inline constexpr std::string_view MissionStartScreen_Start = "MissionStartScreen_Start";
inline constexpr std::string_view MissionStartScreen_StartSuggested = "MissionStartScreen_StartSuggested";
inline constexpr std::string_view MissionStartScreen_LastQuestion = "MissionStartScreen_LastQuestion";
inline constexpr std::string_view MissionStartScreen_EndScreen = "MissionStartScreen_EndScreen";
inline constexpr std::string_view MissionStartScreen_Middle = "MissionStartScreen_Middle";

// Mini-games and effects
inline constexpr std::string_view cmd_lane_chooser_play = "cmd://lane-chooser/play";
inline constexpr std::string_view cmd_lane_chooser_load = "cmd://lane-chooser/load";
inline constexpr std::string_view cmd_lane_chooser_question_proxy_show = "cmd://lane-chooser/question-proxy/show";
inline constexpr std::string_view cmd_lane_chooser_next = "cmd://lane-chooser/next";
inline constexpr std::string_view cmd_mission_header_minigame_show = "cmd://mission/header/minigame/show";
inline constexpr std::string_view cmd_climber_app_play = "cmd://climber/app/play";
inline constexpr std::string_view cmd_climber_load = "cmd://climber/load";
inline constexpr std::string_view cmd_climber_question_proxy_show = "cmd://climber/question-proxy/show";
inline constexpr std::string_view cmd_freeze_gun_freeze = "cmd://freeze-gun/freeze";
inline constexpr std::string_view cmd_freeze_gun_unfreeze = "cmd://freeze-gun/unfreeze";
inline constexpr std::string_view cmd_freeze_gun_set_color = "cmd://freeze-gun/set-color";
inline constexpr std::string_view cmd_3wayq_mission_header_pause_click = "cmd://3wayq/mission-header/pause/click";
inline constexpr std::string_view cmd_minigame_skip_click = "cmd://minigame/skip/click";
inline constexpr std::string_view cmd_3wayq_incorrect_question_next = "cmd://3wayq/incorrect/question/next";
inline constexpr std::string_view cmd_motivational_message_correct = "cmd://motivational-message/correct";
inline constexpr std::string_view cmd_motivational_message_incorrect = "cmd://motivational-message/incorrect";
inline constexpr std::string_view cmd_motivational_message_Ends = "cmd://motivational-message/Ends";

// Battles, shop, avatar, search
inline constexpr std::string_view cmd_mission_start_biglivebattle_button_clicked =
    "cmd://mission/start-biglivebattle-button-clicked";
inline constexpr std::string_view cmd_mission_livebattle_on_questionWorkflow_is_built =
    "cmd://mission/livebattle-on-questionWorkflow-is-built";
inline constexpr std::string_view cmd_mission_start_splashbattle = "cmd://mission/start-splashbattle";
inline constexpr std::string_view cmd_goodie_shop_start_goodieshop_tile_clicked =
    "cmd://goodie-shop/start-goodieshop-tile-clicked";
inline constexpr std::string_view cmd_avatar_avatarchange_start = "cmd://avatar/avatarchange/start";
inline constexpr std::string_view cmd_avatar_avatarchange_leave = "cmd://avatar/avatarchange/leave";
inline constexpr std::string_view cmd_search_display_searchbar = "cmd://search/display/searchbar";
inline constexpr std::string_view cmd_search_start = "cmd://search/start";

// Card missions
inline constexpr std::string_view cmd_card_mission_quiz_card_play_aborted = "cmd://card-mission/quiz-card/play/aborted";
inline constexpr std::string_view cmd_card_mission_onboarding_quiz_play = "cmd://card-mission/onboarding-quiz/play";
inline constexpr std::string_view cmd_card_mission_onboarding_quiz_play_list_ready =
    "cmd://card-mission/onboarding-quiz/play-list/ready";
inline constexpr std::string_view cmd_card_mission_onboarding_quiz_play_end =
    "cmd://card-mission/onboarding-quiz/play/end";
inline constexpr std::string_view cmd_card_mission_quiz_card_play_end = "cmd://card-mission/quiz-card/play/end";
inline constexpr std::string_view cmd_card_mission_onboardingcard_completed =
    "cmd://card-mission/onboardingcard/completed";
inline constexpr std::string_view cmd_card_mission_card_tapped = "cmd://card-mission/card/tapped";
inline constexpr std::string_view cmd_card_mission_runner_card_end = "cmd://card-mission/runner-card/end";
inline constexpr std::string_view cmd_card_mission_boss_card_play = "cmd://card-mission/boss-card/play";
inline constexpr std::string_view cmd_card_mission_boss_card_started = "cmd://card-mission/boss-card/started";
inline constexpr std::string_view cmd_card_mission_boss_card_answered = "cmd://card-mission/boss-card/answered";
inline constexpr std::string_view cmd_card_mission_boss_card_lost = "cmd://card-mission/boss-card/lost";
inline constexpr std::string_view cmd_card_mission_boss_card_lost_progressBar =
    "cmd://card-mission/boss-card/lost-progressBar";
inline constexpr std::string_view cmd_card_mission_boss_card_skip = "cmd://card-mission/boss-card/skip";
inline constexpr std::string_view cmd_card_mission_boss_card_modal_skip = "cmd://card-mission/boss-card-modal/skip";
inline constexpr std::string_view cmd_card_mission_boss_card_won = "cmd://card-mission/boss-card/won";
inline constexpr std::string_view cmd_card_mission_boss_card_won_continue = "cmd://card-mission/boss-card/won/continue";
inline constexpr std::string_view cmd_card_mission_boss_card_end = "cmd://card-mission/boss-card/end";
inline constexpr std::string_view cmd_card_mission_boss_card_exit = "cmd://card-mission/boss-card/exit";
inline constexpr std::string_view cmd_card_mission_time_card_answered = "cmd://card-mission/time-card/answered";
inline constexpr std::string_view cmd_card_mission_continuous_progress_update =
    "cmd://card-mission/continuous-progress/update";
inline constexpr std::string_view cmd_card_mission_discrete_progress_init = "cmd://card-mission/discrete-progress/init";
inline constexpr std::string_view cmd_card_mission_discrete_progress_update =
    "cmd://card-mission/discrete-progress/update";
inline constexpr std::string_view cmd_card_mission_oneshot_progress_init = "cmd://card-mission/oneshot-progress/init";
inline constexpr std::string_view cmd_card_mission_oneshot_progress_update =
    "cmd://card-mission/oneshot-progress/update";
inline constexpr std::string_view cmd_card_mission_timed_card_started = "cmd://card-mission/timed-card/started";
inline constexpr std::string_view cmd_card_mission_timed_card_ended = "cmd://card-mission/timed-card/ended";
inline constexpr std::string_view cmd_card_mission_effects_snot_show = "cmd://card-mission/effects/snot/show";

// Chest rewards
inline constexpr std::string_view cmd_chest_reward_runner = "cmd://chest-reward/runner";
inline constexpr std::string_view cmd_chest_reward_climber = "cmd://chest-reward/climber";
inline constexpr std::string_view cmd_chest_reward_header_type = "cmd//chest-reward/header/type";
inline constexpr std::string_view cmd_chest_reward_header_visibility = "cmd//chest-reward/header/visibility";
inline constexpr std::string_view cmd_chest_reward_header_removeicon = "cmd://chest-reward-/header/removeicon";

}  // namespace Kelmo::MissionSignals
