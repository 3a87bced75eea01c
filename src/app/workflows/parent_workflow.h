// The app while a parent is logged in: turns the commands of the parent's home into screens. The home itself is loaded
// by ParentHomeManager.
#pragma once

#include "app/workflows/workflow_manager.h"
#include "battle/splash/data/opponents_manager.h"
#include "core/i18n/babel.h"
#include "home/notifications/push_notification_workflow.h"
#include "navigation/navigation_stack.h"
#include "net/storage/player_pref_manager.h"
#include "parent/account/privacy_models.h"
#include "parent/home/nps_manager.h"

namespace Kelmo {

class ParentWorkflow : public BehaviourV2, public IWorkflowManager {
    DESCRIBED
public:
    void OnWorkflowStart() override;
    void OnAppPause() override { logger->Debug("OnAppPause"); }
    void OnAppResume() override;

private:
    void WhenCurrentUserChanged(const Ref<BaseUser>&);
    void WhenDisplayModal();
    void WhenAccountOverview();
    void WhenOnboarding(const Ref<ApiAction>& edit_child_profile);
    void WhenSplashBattle();
    void WhenSplashBattleStarts();
    void WhenSplashBattleMoreInfoTapped();
    void WhenBack();
    void ForgetGuest();

    Ref<Babel> babel;
    Ref<NavigationStackV2> navStack;
    Ref<Router> router;
    Ref<ScreenRouter> screenRouter;
    Ref<ScreenHUD> screenHUD;
    Laizy<App::SplashBattle::OpponentsManager> opponentsManager;
    Ref<PlayerPrefManager> preferences;
    Ref<ParentHomeModel> parentModel;
    Ref<ParentHomePrivacyModel> privacyModel;
    Ref<NPSManager> npsManager;  // listens to the question for a rating
    Ref<PushNotificationWorkflow> pushNotificationWorkflow;
    Ref<ParentUser> currentUser;  // null while it is not this workflow's turn
};

}  // namespace Kelmo
