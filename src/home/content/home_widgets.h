// What stands on the home of a child besides its subjects.
#pragma once

#include "core/signals/home_signals.h"
#include "home/content/home_widget_model.h"
#include "home/content/mission_trainer_model.h"

namespace Kelmo::App::Mission {

using FeaturedTrainerLite = QuizItemLite;

// Missions that the server proposes.
class FeaturedTrainers : public HomeWidgetModel {
    DESCRIBED
public:
    static constexpr std::string_view PLAY_TILE_VARIANT_THUMBAIL = "thumbnail";

    explicit FeaturedTrainers(const Ref<Bus>& bus) : HomeWidgetModel(bus) {}
    static DataSpec ProvideSpec() { return DataSpec("FeaturedTrainers"); }
    void OnAllModelized() override;

    std::string title, type;
    std::string variant_type;  // how the tiles look
    std::vector<Ref<FeaturedTrainerLite>> trainer_urls;
    std::vector<Ref<MissionTrainerModel>> trainerModels;  // found by the FeaturedMissionsManager
};

class FeaturedMissionsModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit FeaturedMissionsModel(const Ref<Bus>&);
    static DataSpec ProvideSpec() { return DataSpec("FeaturedMissions"); }

    std::string title;
    std::vector<std::string> mission_urls;
    std::vector<Ref<QuizModel>> quizzes;
};

class Goal : public Object {
    DESCRIBED
public:
    int id = 0;
    std::string message, subject_name, image_url, skin_code;
    int target_time_in_minutes = 0, actual_time_played_in_minutes = 0;
    int percentage_completed = 0;
    int bonus_coins = 0;
    std::string days_left;
    bool is_accomplished = false;
    Ref<ApiAction> claim;  // null once the coins have been collected
    Ref<GETTypedRequest> goal_target_href;
};

// What a parent wants the child to play this week.
class GoalModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit GoalModel(const Ref<Bus>&);
    static DataSpec ProvideSpec();
    void OnAllModelized() override;

    Ref<Goal> goal;
    bool GoalApplied = false;  // the home shows it
};

class WeekendBonusModalModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("WeekendBonusModal"); }

    int coins = 0;
    std::string message;
};

// Coins for children who play at the weekend.
class WeekendBonusModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit WeekendBonusModel(const Ref<Bus>&);
    static DataSpec ProvideSpec() { return DataSpec("WeekendStreakWidget"); }
    void OnAllModelized() override { bus->Publish(HomeSignals::cmd_weekend_bonus, Ref<WeekendBonusModel>(*this)); }

    std::string title, cta_reward_text;
    int coins = 0;
    int days_until_weekend = 0;
    int questions_left = 0;
    float streak_progress_percentage = 0;  // up to 100
    std::string status;                    // "waiting", "in_progress" or "completed"
    Ref<ApiAction> collect_coins;
    Ref<WeekendBonusModalModel> collect_modal;
};

class LiveBattleWidgetModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit LiveBattleWidgetModel(const Ref<Bus>&);
    static DataSpec ProvideSpec() { return DataSpec("LiveBattleWidget"); }
    void OnAllModelized() override { bus->Publish(HomeSignals::cmd_live_battle, Ref<LiveBattleWidgetModel>(*this)); }

    bool active() const { return ranking > 0 && launch_pad; }
    void SubscribeToUpdates();  // as long as it is in sight
    void UnsubscribeFromUpdates();

    std::string title, image_url, background_image_url, type;
    Ref<WebSocketAction> launch_pad;
};

// Tells that no provider of the language programme has been chosen.
class DictavoSettingsModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit DictavoSettingsModel(const Ref<Bus>&);
    static DataSpec ProvideSpec();
    void OnAllModelized() override;

    std::string no_lexoraprovider_banner_url;
};

class CampaignCountdown : public HomeWidgetModel {
    DESCRIBED
public:
    explicit CampaignCountdown(const Ref<Bus>& bus) : HomeWidgetModel(bus) {}
    static DataSpec ProvideSpec() { return DataSpec("CampaignCountdown"); }

    std::string title, coach_icon_url;
    int days_left = 0;
};

}  // namespace Kelmo::App::Mission
