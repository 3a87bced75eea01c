// The activity tab: the latest trophies, and this week's ranking around the child.
#pragma once

#include "core/i18n/babel.h"
#include "home/trophies/achievements_widget_screen.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "social/activity/activity_models.h"
#include "social/activity/leaderboard_ranking_list.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class LeaderBoardWidgetScreen : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<RankingLeaderboardData>&);  // which may be null

private:
    Ref<Babel> babel;
    Ref<KelmoButtonContent> leaderboardButton;
    Ref<LeaderboardRankingList> leaderBoardRankinsList;
};

class ActivityHomeScreen : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<ActivityHomeModel>&);
    void ApplyModel(const Ref<ActivityHomeModel>&);
    void ApplyModel(const Ref<AchievementsModel>&);       // null when there are none
    void ApplyModel(const Ref<RankingLeaderboardData>&);  // the same

private:
    Ref<ActivityHomeModel> activityHomeModel;
    Ref<IDataManager> dataManager;
    Ref<LocalSpinner> localSpinner;
    Ref<AchievementsWidgetScreen> achievementsWidget;
    Ref<LeaderBoardWidgetScreen> leaderBoardWidget;
};

}  // namespace Kelmo
