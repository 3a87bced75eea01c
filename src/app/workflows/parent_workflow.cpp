#include "app/workflows/parent_workflow.h"
#include "core/signals/battle_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "parent/signup/student_onboarding.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(ParentWorkflow,
    inject<&T::babel, &T::navStack, &T::preferences, &T::parentModel, &T::privacyModel, &T::npsManager>(),
    inject<&T::router, &T::screenRouter, &T::screenHUD, &T::opponentsManager>(),
    property<&T::pushNotificationWorkflow>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenAccountOverview>(ParentSignals::cmd_AccountOverview),
    on<&T::WhenOnboarding>(HomeSignals::cmd_orvanta_homeV3_onboarding),
    on<&T::WhenSplashBattle>(ParentSignals::cmd_SplashBattle_Click),
    on<&T::WhenSplashBattleStarts>(BattleSignals::cmd_Battle_Start),
    on<&T::WhenSplashBattleMoreInfoTapped>(BattleSignals::cmd_SplashBattle_MoreInfo),
    on<&T::ForgetGuest>(WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent),
    on<&T::WhenBack>(MissionSignals::cmd_mission_aborted))

void ParentWorkflow::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    currentUser = user.As<ParentUser>();
    if (currentUser) bus->DelayedPublish(WorkflowSignals::cmd_TheApp_ParentWorkflow_Start);
}

void ParentWorkflow::OnWorkflowStart() {
    WhenDisplayModal();
    pushNotificationWorkflow->RegisterForPushNotification();
}

void ParentWorkflow::OnAppResume() {
    logger->Debug("OnAppResume");
    const Ref<ScreenBuilder> top = navStack->Peek();
    if (const auto screen = top ? top->Resolve<IWorkflowScreen_AppResume>() : nullptr) screen->OnAppResume();
    bus->Publish(UserSignals::cmd_FamilyChanged);  // perhaps: a parent may come back from the browser
}

void ParentWorkflow::WhenBack() {
    if (currentUser) navStack->WhenBack();
}

// The name and the address that a guest has left on this device are the family's data, too.
void ParentWorkflow::ForgetGuest() {
    for (const char* key : {PlayerPrefManager::KEY_GUEST_NAME, PlayerPrefManager::KEY_GUEST_EMAIL,
                            PlayerPrefManager::KEY_GUEST_ID})
        preferences->DeleteOldKeyIfContains(key);
}

// ---- screens ----

void ParentWorkflow::WhenDisplayModal() {
    if (!parentModel->nps) return;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(NPSActionModel::Type, parentModel->nps));
    bus->Publish(NPSSignals::cmd_DisplayModal);
}

void ParentWorkflow::WhenAccountOverview() {
    if (!currentUser) return;
    const auto model = Make<ParentAccountOverviewModel>(currentUser, privacyModel);
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(ParentAccountOverviewModel::Type, model));
}

void ParentWorkflow::WhenOnboarding(const Ref<ApiAction>& edit_child_profile) {
    if (!currentUser || !edit_child_profile) return;
    const auto model = Make<StudentOnboardingModel>();
    model->editProfileAction = edit_child_profile;
    for (const Ref<ChildUser>& child : currentUser->children)
        if (child->should_set_password) model->childUsername = child->username;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(StudentOnboardingModel::Type, model));
}

// ---- splash battles ----

void ParentWorkflow::WhenSplashBattle() {
    screenHUD->BeginTransaction(BattleSignals::txn_Parent_Start);
    opponentsManager->GetOpponents();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen,
                 App::SplashBattle::SplashBattleOpponentsParentScreenModel::Route());
}

// A rematch goes on in the screen of the last battle.
void ParentWorkflow::WhenSplashBattleStarts() {
    if (!currentUser) return;
    const Ref<Route> route = App::SplashBattle::SplashBattleMissionPlayerModel::Route();
    if (screenRouter->RouteInstanceExists(*route)) return router->Refresh(route);
    bus->Publish(ScreenStackSignals::cmd_ReplaceScreen, route);
}

void ParentWorkflow::WhenSplashBattleMoreInfoTapped() {
    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Splash battle parent info title");
    modal->content = babel->GetText("Splash battle parent info");
    modal->imageEnum = ImagesEnum::Challenged;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("info_splashBattle_modal"));
}

}  // namespace Kelmo
