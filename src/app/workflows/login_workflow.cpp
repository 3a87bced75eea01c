#include "app/workflows/login_workflow.h"
#include "account/countries/country_selection_screen.h"
#include "account/login/unified_login_channel.h"
#include "account/screens/choose_user_screen.h"
#include "account/screens/forgot_password_screen.h"
#include "account/screens/landing_login_screen.h"
#include "account/screens/login_form_screen.h"
#include "app/welcome/welcome_model.h"
#include "core/signals/locale_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/stage.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(LoginWorkflow,
         inject<&T::analytics, &T::logMeta, &T::loginManager, &T::localeManager, &T::navStack, &T::screenHUD,
                &T::dataManager>(),
         on<&T::ShowLogin>(LoginSignals::cmd_ShowLogin), on<&T::RecoverPassword>(LoginSignals::cmd_RecoverPassword),
         on<&T::RecoverUsername>(LoginSignals::cmd_RecoverUsername),
         on<&T::ShowCountries>("cmd://login/countries/show"),
         on<&T::ShowLanding>("cmd://login/landing-page/show", LoginSignals::cmd_AllUsersDeleted),
         on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser),
         on<&T::WhenLocaleChanged>(LocaleSignals::cmd_LocaleChanged),
         on<&T::WhenLoginFails>(LoginSignals::cmd_LoginError), on<&T::WhenBack>(WorkflowSignals::cmd_Navigation_Back))

void LoginWorkflow::AfterAwake() {
    transDelegate = Make<UserWorkflowTransitionDelegate>(navStack, screenHUD);
    currentState = Make<App::Login::LoaderState>(*this);
    bus->Register(*currentState);
}

void LoginWorkflow::OnDestroyed() {
    bus->UnRegister(*currentState);
    bus->UnRegister(*transDelegate);
}

void LoginWorkflow::GoToRunningState() {
    bus->UnRegister(*currentState);
    currentState = Make<App::Login::RunningState>(*this);
    logger->Info("GoToState {0}", *currentState);
    graph->Resolve(*currentState);
    bus->Register(*currentState);
}

void LoginWorkflow::RequestStartWorkflow() {
    logger->Info("RequestStartWorkflow: {0}", iamActive);
    if (iamActive) return StartWorkflow();
    ExecuteInNextFrame([this] { BeginUnlessSomebodyIsOnTheWayIn(); });  // it is still being made, perhaps
}

void LoginWorkflow::BeginUnlessSomebodyIsOnTheWayIn() {
    if (loginManager->HasLogin()) return;
    // A code that has let nobody in may have been refused before this workflow was there to hear of it.
    const std::string refused = std::exchange(UnifiedLoginChannel::Of(node->stage).auth_code, "");
    if (!refused.empty()) return node->stage.scenes.Load("scene_app_loader");
    navStack->TakeOwnership(*this, Guarded(*this, [this] { WhenBack(); }));
    bus->Publish(WorkflowSignals::cmd_TheApp_LoginWorkflow_Start);
}

// The login page gives another code. Where it cannot run, its loader leads to the screens of the app.
void LoginWorkflow::WhenLoginFails(const Ref<LoginError>&) {
    if (!iamActive && !loginManager->HasLogin()) node->stage.scenes.Load("scene_app_loader");
}

void LoginWorkflow::StartWorkflow() {
    iamActive = true;
    bus->Register(*transDelegate);
}

// Whoever has been here before finds the own face; a newcomer says first which country this is.
void LoginWorkflow::OnWorkflowStart() {
    std::string& expected = UnifiedLoginChannel::Of(node->stage).username;
    if (!expected.empty()) loginManager->PrefillUsername = std::exchange(expected, "");
    if (localeManager->IsFirstTime()) return ShowCountries();
    if (loginManager->GetUsersByCurrentLocale().empty()) return ShowLanding();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, ChooseUserScreenModel::Route());
}

void LoginWorkflow::OnWorkflowComplete() {
    iamActive = false;
    bus->UnRegister(*transDelegate);
}

// Each country has its own accounts, which are there with the next frame.
void LoginWorkflow::WhenLocaleChanged(bool) {
    if (iamActive) ExecuteInNextFrame([this] { OnWorkflowStart(); });
}

void LoginWorkflow::ShowCountries() {
    const auto model = Make<CountrySelectionScreenModel>();
    model->currentLocale = localeManager->Locale();
    model->isFirstTime = localeManager->IsFirstTime();
    const auto route = Make<Route>(CountrySelectionScreenModel::Type);
    route->model = model;
    route->clear_stack = model->isFirstTime;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void LoginWorkflow::ShowLanding() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, LandingLoginScreenModel::LandingLoginRouteClearStack());
}

void LoginWorkflow::ShowLogin() {
    bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, LoginFormScreenModel::Route());
}

void LoginWorkflow::RecoverPassword() {
    bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, ForgotPasswordScreenModel::ForgotPasswordRoute());
}

void LoginWorkflow::RecoverUsername() {
    bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, ForgotPasswordScreenModel::ForgotNicknameRoute());
}

void LoginWorkflow::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    logger->Info("User changed: {0}", user ? user->ToString() : "nobody");
    analytics->SetUserInfo(user ? user->id : "", user ? user->user_type : "");
    logMeta->SetUserId(user ? user->id : "");
    if (user) UnifiedLoginChannel::Of(node->stage).auth_code.clear();  // which counts once
    if (!user || !user->extra_features || user->extra_features->href.empty()) return;
    const auto features = Make<GETRequest>(user->extra_features->href);
    features->background = true;
    dataManager->GET(features, ApiSuccess());
}

void LoginWorkflow::WhenBack() {
    if (navStack->Count() <= 1) return;
    transDelegate->WhenBack();
    const Ref<ScreenBuilder> left = navStack->Pop();
    if (const auto screen = left->Resolve<IWorkflowScreen>()) screen->WhenBack();
    left->TransitionOut();
}

}  // namespace Kelmo

namespace Kelmo::App::Login {

DESCRIBE(LoaderState, on<&T::WhenLoginManagerIsReady>(LoginSignals::model_LoginManagerUpdated))
DESCRIBE(RunningState,
    inject<&T::screenHUD, &T::loginManager, &T::bus>(),
    on<&T::LoginGuest>(LoginSignals::cmd_GuestLogin),
    on<&T::LoginChildOfParent>(WorkflowSignals::cmd_Parent_AccountOverview_Child_Login),
    on<&T::LoginChildWithCredentials>(WorkflowSignals::cmd_Parent_AccountOverview_Child_Login_With_Credentials),
    on<&T::LoginByPush>(WorkflowSignals::cmd_User_Change_By_PushNotification),
    on<&T::LoginByTile>(LoginSignals::cmd_TileLogin),
    on<&T::LoginByPassword>(LoginSignals::cmd_Login),
    on<&T::WhenLoginFails>(LoginSignals::cmd_LoginError),
    on<&T::WhenTokenIsRefused>(LoginSignals::cmd_RefreshTokenExpiredStep1),
    on<&T::WhenWelcome>(WelcomeModel::model_current),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser))

void LoaderState::WhenLoginManagerIsReady(bool) {
    SmartLogger::GetLogger<LoaderState>().Info("login manager ready");
    if (workflow.Get()) workflow.Get()->GoToRunningState();
}

void RunningState::Begin(std::string_view transaction) { screenHUD->BeginTransaction(std::string(transaction), true); }

void RunningState::LoginGuest() {
    Begin(WorkflowSignals::txn_TheApp_Guest_Login);
    loginManager->LoginGuestUser();
}

void RunningState::LoginChildOfParent(const Ref<ChildUser>& user) {
    Begin(WorkflowSignals::txn_TheApp_FromParent_Child_Login);
    loginManager->LoginUser(user);
}

void RunningState::LoginChildWithCredentials(const std::pair<std::string, std::string>& nameAndPassword) {
    Begin(WorkflowSignals::txn_TheApp_FromParent_Child_Login);
    loginManager->LoginUser(nameAndPassword.first, nameAndPassword.second);
}

void RunningState::LoginByPush(const Ref<BaseUser>& user) {
    Begin(user->IsParent() ? WorkflowSignals::txn_TheApp_PushNotification_Parent_Login
                           : WorkflowSignals::txn_TheApp_PushNotification_Student_Login);
    loginManager->LoginUser(user);
}

void RunningState::LoginByTile(const Ref<BaseUser>& user) {
    if (!user->http401_error_code.empty()) {
        logger.Info("User: {0}, Login Error: {1}: {2}", user->id, user->http401_error_code,
                    user->http401_error_description);
        if (user->http401_error_code == "access_denied") bus->Publish("cmd://user-tiles/new-login");
        return;
    }
    Begin(user->IsParent() ? WorkflowSignals::txn_TheApp_UserTile_Parent_Login
                           : WorkflowSignals::txn_TheApp_UserTile_Student_Login);
    loginManager->LoginUser(user);
}

void RunningState::LoginByPassword() { Begin(WorkflowSignals::txn_TheApp_Password_Login); }

void RunningState::WhenLoginFails(const Ref<LoginError>&) {
    for (const std::string_view transaction :
         {WorkflowSignals::txn_TheApp_Password_Login, WorkflowSignals::txn_TheApp_Guest_Login,
          WorkflowSignals::txn_TheApp_FromParent_Child_Login})
        screenHUD->EndTransactionIfContains(std::string(transaction));
}

void RunningState::WhenWelcome() { workflow.Get()->RequestStartWorkflow(); }

// After a logout, everything begins anew with the login page, which may have been told who comes next.
void RunningState::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    if (user) {
        hadUser = true;
        return;
    }
    if (!hadUser) return;
    if (screenHUD->IsInTransition()) screenHUD->EndTransition("5067f65ee7d2630aa015774273d15f16");
    Stage& stage = workflow.Get()->node->stage;
    UnifiedLoginChannel::Of(stage).username = std::exchange(loginManager->PrefillUsername, "");
    stage.scenes.Load("scene_app_loader");
}

}  // namespace Kelmo::App::Login
