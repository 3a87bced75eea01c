// The commands of a child's home and its widgets.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo {
class ApiAction;
class OrvantaHomeModel;
}  // namespace Kelmo
namespace Kelmo::App::Mission {
class GoalModel;
class LiveBattleWidgetModel;
class ProviderMessageScreenModel;
class QuizModel;
class WeekendBonusModel;
}  // namespace Kelmo::App::Mission
namespace Kelmo::App::SplashBattle {
class SplashBattleWidgetModel;
}

namespace Kelmo::HomeSignals {

inline constexpr Command<> cmd_home_ready{"cmd://home/ready"};
inline constexpr Command<> cmd_orvanta_home_pass0{"cmd://orvanta-home/pass0"};
inline constexpr Command<Ref<OrvantaHomeModel>> cmd_orvanta_home_pass1{"cmd://orvanta-home/pass1"};
inline constexpr Command<Ref<OrvantaHomeModel>> model_orvanta_home{"model://orvanta-home"};
inline constexpr Command<> model_orvanta_home_tabs{"model://orvanta-home/tabs"};
inline constexpr Command<Ref<App::Mission::LiveBattleWidgetModel>> cmd_live_battle{"cmd://live-battle"};
inline constexpr Command<Ref<App::SplashBattle::SplashBattleWidgetModel>> cmd_splash_battle{"cmd://splash-battle"};
inline constexpr Command<Ref<App::Mission::WeekendBonusModel>> cmd_weekend_bonus{"cmd://weekend-bonus"};
inline constexpr Command<Ref<App::Mission::GoalModel>> cmd_orvanta_home_goal{"cmd://orvanta-home/goal"};
inline constexpr Command<Json> cmd_orvanta_home_wss{"cmd://orvanta-home/wss"};
inline constexpr Command<Json> cmd_orvanta_home_goal_wss{"cmd://orvanta-home/goal/wss"};
inline constexpr Command<Json> cmd_achievement_award_wss{"cmd://achievement/award/wss"};
inline constexpr Command<Json> cmd_orvanta_home_weekend_bonus_wss{"cmd://orvanta-home/weekend-bonus/wss"};
inline constexpr Command<> cmd_orvanta_home_infoWidget{"cmd://orvanta-home/infoWidget"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_orvanta_home_show_lexora{"cmd://orvanta-home/show-lexora"};
inline constexpr Command<Ref<App::Mission::ProviderMessageScreenModel>> cmd_orvanta_home_show_lexora_provider_screen{
    "cmd://orvanta-home/show-lexora/provider-screen"};
inline constexpr Command<> cmd_orvanta_homeV3_lexora{"cmd://orvanta-homeV3/lexora"};
inline constexpr Command<Ref<ApiAction>> cmd_orvanta_homeV3_onboarding{"cmd://orvanta-homeV3/onboarding"};
inline constexpr Command<> cmd_home_refresh{"cmd://home/refresh"};
inline constexpr Command<> cmd_home_Goal{"cmd://home/Goal"};
inline constexpr Command<> cmd_home_progress_updated{"cmd://home/progress/updated"};
inline constexpr Command<Json> model_special_mission_priority_ordering{"model://special-mission/priority-ordering"};
inline constexpr Command<> model_splash_battle_featured{"model://splash-battle/featured"};
inline constexpr Command<> model_big_live_battle_featured{"model://big-live-battle/featured"};
inline constexpr Command<> model_goodie_shop_featured{"model://goodie-shop/featured"};
inline constexpr Command<Json> cmd_missions_featured_status{"cmd://missions/featured/status"};
inline constexpr Command<> cmd_search_display_searchbar{"cmd://search/display/searchbar"};
inline constexpr Command<> cmd_search_start{"cmd://search/start"};
inline constexpr Command<Ref<App::Mission::GoalModel>> cmd_goal_reward_modal_show{
    "cmd://activity/goal-reward-modal/show"};
inline constexpr Command<> cmd_weekend_bonus_reward_modal_show{
    "cmd://activity/weekend-bonus-reward-modal/show"};  // once its coins have been collected
inline constexpr Command<> cmd_weekend_bonus_collected{"cmd://weekend-bonus/collected"};
inline constexpr Command<> cmd_playerdata_updated{"cmd://playerdata/updated"};
inline constexpr Command<bool> cmd_playerdata_gem_header{"cmd://playerdata/gem-header"};
inline constexpr Command<bool> cmd_playerdata_coins_exp_header{"cmd://playerdata/coins-exp-header"};
inline constexpr Command<> cmd_student_home_reload{"cmd://student-home/reload"};
inline constexpr Command<> cmd_start_root_api{"cmd://student-tab-controller/start-root-api"};
inline constexpr Command<std::string> cmd_navigation_tab{"cmd://navigation/tab"};
inline constexpr Command<> cmd_flush{"cmd://flush"};

}  // namespace Kelmo::HomeSignals
