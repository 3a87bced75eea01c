#include "social/activity/activity_models.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(ActivityHomeModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::achievements_recent, &T::rankings_close_to_you>(),
    on<&T::WhenUserLogout>(LoginSignals::cmd_Logout, UserSignals::cmd_GradeChanged),
    tells<&T::ProvideSpec>())
DESCRIBE(LeaderboardRankingModel,
    json<&T::position, &T::username, &T::avatar_url, &T::xp_number, &T::xp_level, &T::is_current_user, &T::is_friend>())
DESCRIBE(RankingLeaderboardData, json<&T::rankings>(), tells<&T::ProvideSpec>())
DESCRIBE(LeaderboardDrpDwnItemModel, json<&T::label, &T::href, &T::is_selected>())
DESCRIBE(LeaderboardsModel,
    json<&T::rankings_close_to_you, &T::friends_rankings, &T::global_rankings, &T::subjects, &T::show_friends_search>(),
    tells<&T::ProvideSpec>())

void ActivityHomeModel::LogScreenViewed() {
    bus->Publish(AnalyticsSignals::cmd_LogEvent, TextMap{{"event_name", "activity-home-seen"}});
}

}  // namespace Kelmo
