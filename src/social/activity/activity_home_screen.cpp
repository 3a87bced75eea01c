#include "social/activity/activity_home_screen.h"
#include "engine/scene/setting.h"
#include "home/profile/profile_child_model.h"
#include "home/trophies/trophy_models.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(LeaderBoardWidgetScreen,
    inject<&T::babel>(), child<&T::leaderboardButton>("leaderBoardButton"), child<&T::leaderBoardRankinsList>("list"))
DESCRIBE(ActivityHomeScreen,
    inject<&T::activityHomeModel, &T::dataManager>(),
    child<&T::localSpinner>("spinner"), child<&T::achievementsWidget>("trophies"),
    child<&T::leaderBoardWidget>("ranking"),
    applies<&T::PreloadModel>(),
    applies<static_cast<void (T::*)(const Ref<ActivityHomeModel>&)>(&T::ApplyModel)>())

void LeaderBoardWidgetScreen::ApplyModel(const Ref<RankingLeaderboardData>& ranking) {
    if (!ranking) return;
    leaderboardButton->ApplyModel(ButtonFor(babel->GetText("Overview"), ActivitySignals::cmd_Leaderboard_Show));
    leaderBoardRankinsList->ApplyModel({.aroundChild = true, .ranks = ranking->rankings});
}

void ActivityHomeScreen::PreloadModel(const Ref<ActivityHomeModel>&) {
    localSpinner->StartAnimation();
    activityHomeModel->LogScreenViewed();
}

void ActivityHomeScreen::ApplyModel(const Ref<ActivityHomeModel>& home) {
    const auto hrefOf = [](const Ref<ShowMoreApiAction>& link) { return link ? link->href : ""; };
    ApplyModel(dataManager->CacheOnly_GET<AchievementsModel>(hrefOf(home->achievements_recent)));
    ApplyModel(dataManager->CacheOnly_GET<RankingLeaderboardData>(hrefOf(home->rankings_close_to_you)));
}

void ActivityHomeScreen::ApplyModel(const Ref<AchievementsModel>& trophies) {
    if (trophies) achievementsWidget->node->SetActive(true);
    achievementsWidget->ApplyModel(trophies);
}

void ActivityHomeScreen::ApplyModel(const Ref<RankingLeaderboardData>& ranking) {
    leaderBoardWidget->node->SetActive(ranking && !ranking->rankings.empty());
    leaderBoardWidget->ApplyModel(ranking);
    localSpinner->StopAnimation();
}

}  // namespace Kelmo
