// The app while nobody is logged in: opens the login screens and keeps the spinner on while a login is under way.
#pragma once

#include "account/login/login_manager.h"
#include "app/analytics/analytics_service.h"
#include "app/workflows/user_workflow_transition_delegate.h"
#include "app/workflows/workflow_manager.h"
#include "net/data/data_manager.h"

namespace Kelmo {

class LoginWorkflow : public BehaviourV2, public IWorkflowManager {
    DESCRIBED
public:
    void StartWorkflow() override;
    void OnWorkflowStart() override;
    void OnWorkflowComplete() override;

    void RequestStartWorkflow();
    void GoToRunningState();

private:
    void AfterAwake() override;
    void OnDestroyed() override;
    void ShowLogin();
    void ShowLanding();
    void RecoverPassword();
    void RecoverUsername();
    void ShowCountries();
    void WhenLocaleChanged(bool);
    void WhenCurrentUserChanged(const Ref<BaseUser>&);
    void WhenLoginFails(const Ref<LoginError>&);
    void WhenBack();
    void BeginUnlessSomebodyIsOnTheWayIn();

    Ref<IAnalytics> analytics;
    Ref<ILogMeta> logMeta;
    Ref<ILoginManager> loginManager;
    Ref<ILocaleManager> localeManager;
    Ref<NavigationStackV2> navStack;
    Ref<ScreenHUD> screenHUD;
    Ref<IDataManager> dataManager;
    Ref<UserWorkflowTransitionDelegate> transDelegate;
    Ref<Object> currentState;
    bool iamActive = false;
};

}  // namespace Kelmo

// The states of the login. Each acts only while it is on the bus.
namespace Kelmo::App::Login {

class LoaderState : public Object {  // the accounts of the device are being read
    DESCRIBED
public:
    explicit LoaderState(LoginWorkflow& workflow) : workflow(Ref<LoginWorkflow>(workflow)) {}

private:
    void WhenLoginManagerIsReady(bool);

    const Weak<LoginWorkflow> workflow;
};

class RunningState : public Object {
    DESCRIBED
public:
    explicit RunningState(LoginWorkflow& workflow) : workflow(Ref<LoginWorkflow>(workflow)) {}

private:
    void LoginGuest();
    void LoginChildOfParent(const Ref<ChildUser>&);
    void LoginChildWithCredentials(const std::pair<std::string, std::string>& nameAndPassword);
    void LoginByPush(const Ref<BaseUser>&);
    void LoginByTile(const Ref<BaseUser>&);
    void LoginByPassword();
    void WhenLoginFails(const Ref<LoginError>&);
    void WhenTokenIsRefused() { screenHUD->TerminateAll(); }
    void WhenWelcome();
    void WhenCurrentUserChanged(const Ref<BaseUser>&);
    void Begin(std::string_view transaction);

    SmartLogger& logger = SmartLogger::GetLogger<RunningState>();
    const Weak<LoginWorkflow> workflow;
    Ref<ScreenHUD> screenHUD;
    Ref<ILoginManager> loginManager;
    Ref<Bus> bus;
    bool hadUser = false;
};

}  // namespace Kelmo::App::Login
