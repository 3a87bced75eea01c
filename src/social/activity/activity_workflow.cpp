#include "core/behaviour_v2.h"
#include "home/profile/profile_child_model.h"
#include "home/trophies/trophy_models.h"
#include "navigation/route.h"
#include "navigation/screen_stack_signals.h"
#include "net/data/data_manager.h"
#include "net/request/requests.h"
#include "social/activity/activity_models.h"

namespace Kelmo {

// Collects the coins of trophies, and opens the rankings.
class ActivityWorkflow : public BehaviourV2 {
    DESCRIBED

    void CollectAchievement(const Ref<TrophyModel>&);
    void RequestLeaderboards();

    Ref<IDataManager> dataManager;
    Ref<ActivityHomeModel> activityHomeModel;
};

DESCRIBE(ActivityWorkflow,
    inject<&T::dataManager, &T::activityHomeModel>(),
    on<&T::CollectAchievement>(ActivitySignals::cmd_Collect),
    on<&T::RequestLeaderboards>(ActivitySignals::cmd_Leaderboard_Show))

void ActivityWorkflow::CollectAchievement(const Ref<TrophyModel>& trophy) {
    if (trophy->reward_collected || !trophy->collect_coins_reward) return;
    const auto request = Make<POSTRequest>(trophy->collect_coins_reward);
    request->background = true;
    request->onAbort = Guarded(*this, [this, trophy] {  // its coins still wait
        trophy->reward_collected = false;
        bus->Publish(ActivitySignals::cmd_Trophies_Update);
    });
    dataManager->POST(request);
    trophy->reward_collected = true;
    bus->Publish(ActivitySignals::cmd_Collected);
    bus->Publish(ActivitySignals::cmd_Trophies_Update);
}

void ActivityWorkflow::RequestLeaderboards() {
    const Ref<ShowMoreApiAction>& link = activityHomeModel->rankings_close_to_you;
    if (!link || !link->show_more) return;
    const auto route = Make<Route>(LeaderboardsModel::Type, link->show_more->href);
    route->no_cache = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo
