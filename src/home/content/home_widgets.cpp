#include "home/content/home_widgets.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/websocket_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeaturedTrainers,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::title, &T::type, &T::variant_type, &T::ranking, &T::trainer_urls>(),
    tells<&T::ProvideSpec>())
DESCRIBE(FeaturedMissionsModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::title, &T::ranking, &T::mission_urls>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(Goal,
    json<&T::id, &T::message, &T::subject_name, &T::image_url, &T::skin_code, &T::target_time_in_minutes>(),
    json<&T::actual_time_played_in_minutes, &T::percentage_completed, &T::bonus_coins, &T::days_left>(),
    json<&T::is_accomplished, &T::claim, &T::goal_target_href>())
DESCRIBE(GoalModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::ranking, &T::goal>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(WeekendBonusModalModel, json<&T::coins, &T::message>(), tells<&T::ProvideSpec>())
DESCRIBE(WeekendBonusModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::title, &T::cta_reward_text, &T::ranking, &T::coins, &T::days_until_weekend, &T::questions_left>(),
    json<&T::streak_progress_percentage, &T::status, &T::collect_coins, &T::collect_modal>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(LiveBattleWidgetModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::title, &T::image_url, &T::background_image_url, &T::type, &T::ranking, &T::launch_pad>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(DictavoSettingsModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::ranking, &T::no_lexoraprovider_banner_url>(),
    on<&T::Hide>(LoginSignals::cmd_Logout), tells<&T::ProvideSpec>())
DESCRIBE(CampaignCountdown,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::ranking, &T::title, &T::coach_icon_url, &T::days_left>(), tells<&T::ProvideSpec>())

void FeaturedTrainers::OnAllModelized() {
    bus->Publish(ContentSignals::model_content_root_featured_trainers, Ref<FeaturedTrainers>(*this));
}

FeaturedMissionsModel::FeaturedMissionsModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

GoalModel::GoalModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

DataSpec GoalModel::ProvideSpec() {
    DataSpec spec("WeekGoalWidget");
    spec.Nested("goal").Image("image_url", "ContentNavigation");
    return spec;
}

void GoalModel::OnAllModelized() {
    bus->Publish(HomeSignals::cmd_orvanta_home_goal, Ref<GoalModel>(*this));
    GoalApplied = false;
}

WeekendBonusModel::WeekendBonusModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

LiveBattleWidgetModel::LiveBattleWidgetModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

void LiveBattleWidgetModel::SubscribeToUpdates() {
    if (active()) bus->Publish(WebSocketSignals::cmd_Subscribe, launch_pad);
}

void LiveBattleWidgetModel::UnsubscribeFromUpdates() {
    if (active()) bus->Publish(WebSocketSignals::cmd_Unsubscribe, launch_pad);
}

DictavoSettingsModel::DictavoSettingsModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

DataSpec DictavoSettingsModel::ProvideSpec() {
    DataSpec spec("DictavoSettings");
    spec.Image("no_lexoraprovider_banner_url", "ContentNavigation");
    return spec;
}

void DictavoSettingsModel::OnAllModelized() {
    bus->Publish(ContentSignals::cmd_content_tree_lexora, Ref<DictavoSettingsModel>(*this));
}

}  // namespace Kelmo::App::Mission
