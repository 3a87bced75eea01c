// Asks the server for the child's home, opens it, and keeps its widgets up to date after a mission.
#pragma once

#include "home/content/featured_missions_manager.h"
#include "home/player/student_tabs_manager.h"
#include "home/shell/student_navigation_screen.h"
#include "navigation/screen_router.h"

namespace Kelmo::App::Mission {

class ContentNavigationManager : public Object {
    DESCRIBED
public:
    explicit ContentNavigationManager(const Ref<Bus>&);

    void StartRootAPI();   // leaves all other screens
    void ReloadRootAPI();  // in place, as a plain home: what had to be played has been, or was skipped

private:
    void ReceiveHome(const Ref<StudentHomeModelV3>& home) { homeModel = home; }
    void FetchHome(bool no_cache, void (ContentNavigationManager::*show)(const Json& home));
    void OpenShell(const Json& home);
    void ApplyToShell(const Json& home);

    void WhenMissionItemStateChanged();
    void WhenGoalUpdated();
    void FetchFeaturedTrainers();

    void InitLexora();
    void FinishLexora();

    SmartLogger& logger = SmartLogger::GetLogger<ContentNavigationManager>();
    const Ref<Bus> bus;
    Ref<KelmoURLConfiguration> urls;
    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;
    Ref<ScreenRouter> screenRouter;
    Ref<FeaturedMissionsManager> featuredMissions;
    Ref<FeaturedTrainers> featuredTrainers;
    Ref<WeekendBonusModel> weekendBonus;
    Ref<LexoraStandaloneHomeModel> lexoraHome;
    Ref<StudentTabsManager> tabsManager;  // these two listen from the first home on
    Ref<CampaignCountdown> campaign;
    Ref<StudentHomeModelV3> homeModel;
};

}  // namespace Kelmo::App::Mission
