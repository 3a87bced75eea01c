// The two states of the app. Each acts only while it is on the bus, where the workflow manager puts it.
#pragma once

#include "app/workflows/app_workflow_manager.h"
#include "battle/splash/data/opponents_manager.h"
#include "home/inbox/inbox_manager.h"
#include "home/workflow/content_navigation_manager.h"
#include "parent/home/parent_home_manager.h"

namespace Kelmo {

class LoaderState : public Object {
    DESCRIBED
public:
    static constexpr const char* loaderTransition = "f758e82bacd06fad0fa42b7ae7325961";
    static constexpr const char* loaderTransaction = "txn://the-app/loader-state";

    explicit LoaderState(AppWorkflowManager& manager) : manager(Ref<AppWorkflowManager>(manager)) {}

private:
    void StartStudentWorkflow();
    void StartParentWorkflow();
    void StartLoginWorkflow();
    void Start(const Ref<ScreenBuilder>&);
    void StartWorkflowImpl();

    SmartLogger& logger = SmartLogger::GetLogger<LoaderState>();
    const Weak<AppWorkflowManager> manager;
    Ref<ScreenHUD> screenHUD;
    Laizy<App::Mission::ContentNavigationManager> contentManager;
    Laizy<App::Inbox::InboxManager> inboxManager;
    Laizy<App::SplashBattle::OpponentsManager> opponentsManager;  // has to hear of the battles in the inbox
    Laizy<ParentHomeManager> parentHomeManager;
    bool isStarting = false;  // the last one that asks is the one that starts
};

class RunningState : public Object {
    DESCRIBED
public:
    static constexpr const char* WorkflowChangeTransaction = "83b6e19079eaf1a271e9042f776c0dd1";

    explicit RunningState(AppWorkflowManager& manager) : manager(Ref<AppWorkflowManager>(manager)) {}

private:
    void StartStudentWorkflow();
    void StartParentWorkflow();
    void StartLoginWorkflow();
    void LeaveLogin(const Ref<ScreenBuilder>& next, std::initializer_list<std::string> transactions);
    void DoTransition(const Ref<ScreenBuilder>& next);
    void DoTransitionExit();

    SmartLogger& logger = SmartLogger::GetLogger<RunningState>();
    const Weak<AppWorkflowManager> manager;
    Ref<ScreenHUD> screenHUD;
    Laizy<App::Mission::ContentNavigationManager> contentManager;
    Laizy<App::Inbox::InboxManager> inboxManager;
    Laizy<App::SplashBattle::OpponentsManager> opponentsManager;  // has to hear of the battles in the inbox
    Laizy<ParentHomeManager> parentHomeManager;
    Ref<ScreenBuilder> nextLayer;
};

}  // namespace Kelmo
