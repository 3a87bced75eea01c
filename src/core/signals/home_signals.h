// The commands of a child's home and its widgets.
#pragma once

#include <string_view>

namespace Kelmo::HomeSignals {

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
inline constexpr std::string_view cmd_search_display_searchbar = "cmd://search/display/searchbar";
inline constexpr std::string_view cmd_search_start = "cmd://search/start";
inline constexpr std::string_view cmd_goal_reward_modal_show = "cmd://activity/goal-reward-modal/show";
inline constexpr std::string_view cmd_weekend_bonus_reward_modal_show =
    "cmd://activity/weekend-bonus-reward-modal/show";  // once its coins have been collected
inline constexpr std::string_view cmd_weekend_bonus_collected = "cmd://weekend-bonus/collected";
inline constexpr std::string_view cmd_playerdata_updated = "cmd://playerdata/updated";
inline constexpr std::string_view cmd_playerdata_gem_header = "cmd://playerdata/gem-header";
inline constexpr std::string_view cmd_start_root_api = "cmd://student-tab-controller/start-root-api";
inline constexpr std::string_view cmd_navigation_tab = "cmd://navigation/tab";
inline constexpr std::string_view cmd_flush = "cmd://flush";

}  // namespace Kelmo::HomeSignals
