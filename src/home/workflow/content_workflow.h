// Where taps on the tiles of subjects, categories and missions lead.
#pragma once

#include "account/users/base_user.h"
#include "core/config/url_configuration.h"
#include "core/signals/content_signals.h"
#include "home/content/content_tree.h"
#include "home/content/home_models.h"
#include "navigation/router.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::Mission {

class ContentWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyTrainerModel(const Ref<MissionTrainerModel>& trainer) {
        bus->Publish(ContentSignals::model_content_root_trainer, trainer);
    }

private:
    void WhenCurrentUserChanged();
    void ReceiveHome(const Ref<StudentHomeModelV3>& home) { homeModel = home; }
    void ReloadHomeLater();
    void RefreshRoot();

    void WhenSubjectItemTapped(const Ref<ContentNavigationModel>&);
    void WhenTabCategoryItemTapped(const Ref<ContentNavigationModel>&);
    void WhenCategoryItemTapped(const Ref<ContentNavigationModel>&);
    void RefreshCategoryItem();
    bool OpenStarterTest(const ContentNavigationModel&);  // false when it is none

    void WhenTrainerItemTapped(const Ref<MissionTrainerModel>&);
    void RefreshTrainerItem();
    void WhenMissionTrainerTapped(const Ref<MissionTrainerModel>&);
    void WhenQuizItemTapped(const Ref<QuizModel>&);
    void ReloadGoalLater();
    void LoadMissionScreen(const Ref<MissionTrainerModel>&);

    Ref<KelmoURLConfiguration> urls;
    Ref<IDataManager> dataManager;
    Ref<ScreenHUD> hud;
    Ref<Router> router;
    Ref<StudentHomeModelV3> homeModel;
    Ref<MissionTrainerModel> trainerItemModel;            // these two have been opened last
    Ref<ContentNavigationModel> contentNavigationModel;
};

}  // namespace Kelmo::App::Mission
