// The app while a child is logged in: turns the commands of home, missions and pushes into screens.
#pragma once

#include "account/users/base_user.h"
#include "app/workflows/workflow_manager.h"
#include "battle/live/lobby/rooms_list_manager.h"
#include "battle/splash/data/opponents_manager.h"
#include "core/signals/home_signals.h"
#include "home/content/route_models.h"
#include "home/notifications/push_notification_workflow.h"
#include "home/player/orvanta_home_model.h"
#include "home/profile/child_profile_manager.h"
#include "mission/instructions/instructions_manager.h"
#include "navigation/navigation_stack.h"
#include "navigation/screen_router.h"
#include "net/storage/player_pref_manager.h"
#include "shop/avatars/avatar_managers.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class StudentWorkflow : public BehaviourV2, public IWorkflowManager {
    DESCRIBED
public:
    void InitWorkflowUI() override;
    void OnWorkflowStart() override;
    void OnWorkflowComplete() override { navStack->DestroyExceptRoot(); }
    void OnAppResume() override;

private:
    void AfterAwake() override { bus->Publish(HomeSignals::model_orvanta_home, homeModel); }
    void WhenCurrentUserChanged(const Ref<BaseUser>&);
    void CurrentSegmentation(SegmentsEnum);
    void AskGuestToSignUp();
    void NeedsBackTransition() { navStack->WhenBack(); }
    void ReturnToHomeScreen() { screenRouter->ClearStack(1); }  // whatever kind of home it is
    void ClearBetweenScreens();
    void WhenWeekendBonus(const Ref<App::Mission::WeekendBonusModel>& bonus) { homeModel->weekend_streak = bonus; }
    void WhenWeekendBonusCollected();
    void ShowAvatarViewer(const Ref<ShopAvatarViewerModel>&);
    void WhenAvatarChangeClicked();
    void WhenSearchScreenClicked();
    void WhenSplashBattleClicked();
    void WhenSplashBattleStarts();
    void WhenLiveBattleClicked();
    void EnableLiveBattleMissionPlayer(bool on) { liveBattleMissionPlayer->SetActive(on); }

    void OnMissionLoad(const Ref<App::Mission::QuizModel>&);
    void OnMissionRefreshLexora(const Ref<App::Mission::QuizModel>&);
    void StartLexoraStarterTestQuiz(const Ref<App::Mission::QuizModel>&);
    void LoadLexoraProviderScreen(const Ref<App::Mission::ProviderMessageScreenModel>&);
    void OpenOrRefresh(const Ref<Route>&);
    void WhenInstructionsIconClick(const Ref<GETRequest>&);
    void OnQuizPreviewPushReceived(const Json&);
    void OnQuestionPreviewPushReceived(const Json&);
    void PreparePreview(const Json&);

    Ref<Babel> babel;
    Ref<NavigationStackV2> navStack;
    Ref<Router> router;
    Ref<ScreenRouter> screenRouter;
    Ref<IDataManager> dataManager;
    Ref<OrvantaHomeModel> homeModel;
    Ref<ScreenHUD> screenHUD;
    Laizy<App::Mission::InstructionsManager> instructionsManager;
    Ref<PlayerPrefManager> preferences;
    Laizy<ChildProfileManager> childProfileManager;
    Laizy<App::LiveBattle::RoomsListManager> roomsListManager;
    Laizy<App::SplashBattle::OpponentsManager> opponentsManager;
    Ref<Node> liveBattleMissionPlayer;
    Ref<PushNotificationWorkflow> pushNotificationWorkflow;
    Ref<ChildUser> currentUser;
    bool loadHomeScreen = false;  // waits for the child's age
    SegmentsEnum currentSegment = SegmentsEnum::not_loaded;
};

}  // namespace Kelmo
