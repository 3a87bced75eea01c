#include "app/workflows/app_states.h"
#include "core/signals/workflow_signals.h"

namespace Kelmo {

DESCRIBE(LoaderState,
    inject<&T::screenHUD, &T::contentManager, &T::inboxManager, &T::parentHomeManager, &T::opponentsManager>(),
    on<&T::StartStudentWorkflow>(WorkflowSignals::cmd_TheApp_StudentWorkflow_Start),
    on<&T::StartParentWorkflow>(WorkflowSignals::cmd_TheApp_ParentWorkflow_Start),
    on<&T::StartLoginWorkflow>(WorkflowSignals::cmd_TheApp_LoginWorkflow_Start))
DESCRIBE(RunningState,
    inject<&T::screenHUD, &T::contentManager, &T::inboxManager, &T::parentHomeManager, &T::opponentsManager>(),
    on<&T::StartStudentWorkflow>(WorkflowSignals::cmd_TheApp_StudentWorkflow_Start),
    on<&T::StartParentWorkflow>(WorkflowSignals::cmd_TheApp_ParentWorkflow_Start),
    on<&T::StartLoginWorkflow>(WorkflowSignals::cmd_TheApp_LoginWorkflow_Start),
    on<&T::DoTransitionExit>("anim://the-app/workflow/exit"))

// ---- the first workflow ----

void LoaderState::StartStudentWorkflow() {
    logger.Debug("#1, LoaderState, StartStudentWorkflow");
    AppWorkflowManager& app = *manager.Get();
    AppWorkflowManager::WorkflowOf(*app.studentWorkflowBuilder).InitWorkflowUI();
    opponentsManager.Prepare();
    contentManager->StartRootAPI();
    inboxManager->GetMessageList();
    Start(app.studentWorkflowBuilder);
}

void LoaderState::StartParentWorkflow() {
    logger.Debug("#1, LoaderState, StartParentWorkflow");
    opponentsManager.Prepare();
    parentHomeManager->RequestGET();
    inboxManager->GetMessageList();
    Start(manager.Get()->parentWorkflowBuilder);
}

void LoaderState::StartLoginWorkflow() {
    if (!isStarting) Start(manager.Get()->loginWorkflowBuilder);  // a login that is under way goes first
}

void LoaderState::Start(const Ref<ScreenBuilder>& workflow) {
    logger.Debug("#2, LoaderState, LoaderQ animation");
    manager.Get()->currentLayer = workflow;
    if (std::exchange(isStarting, true)) return;
    const auto start = Guarded(*this, [this] { StartWorkflowImpl(); });
    screenHUD->EndTransaction(start, {loaderTransaction});
}

void LoaderState::StartWorkflowImpl() {
    logger.Debug("#3, LoaderState, StartWorkflowImpl");
    const Ref<AppWorkflowManager> app = manager.Lock();
    if (!app) return;
    app->currentLayer->Show();
    IWorkflowManager& workflow = AppWorkflowManager::WorkflowOf(*app->currentLayer);
    workflow.StartWorkflow();
    workflow.OnWorkflowStart();
    app->notificationManager->PrepareToProcess();
    if (screenHUD->IsInTransition()) screenHUD->EndTransition(loaderTransition);  // a screen may have ended it
    app->GoToRunningState();
}

// ---- from one to the other ----

void RunningState::StartStudentWorkflow() {
    const Ref<ScreenBuilder> student = manager.Get()->studentWorkflowBuilder;
    manager.Get()->SwitchWorkflow(*student);
    opponentsManager.Prepare();
    contentManager->StartRootAPI();
    inboxManager->GetMessageList();
    LeaveLogin(student, {"txn://the-app/user-tile/student/login", "txn://the-app/guest/login",
                         "txn://the-app/password/login", "txn://the-app/push-notification/student/login",
                         "txn://the-app/from-parent/child/login"});
}

void RunningState::StartParentWorkflow() {
    logger.Debug("RunningState, StartParentWorkflow");
    const Ref<ScreenBuilder> parent = manager.Get()->parentWorkflowBuilder;
    manager.Get()->SwitchWorkflow(*parent);
    opponentsManager.Prepare();
    parentHomeManager->RequestGET();
    inboxManager->GetMessageList();
    LeaveLogin(parent, {"txn://the-app/user-tile/parent/login", "txn://the-app/password/login",
                        "txn://the-app/push-notification/parent/login"});
}

// Once all that the next workflow needs has come.
void RunningState::LeaveLogin(const Ref<ScreenBuilder>& next, std::initializer_list<std::string> transactions) {
    screenHUD->BeginTransition(WorkflowChangeTransaction);
    manager.Get()->BeginAnewOnAbort();
    const auto change = Guarded(*this, [this, next] {
        logger.Debug("End transaction is called");
        DoTransition(next);
    });
    screenHUD->EndTransaction(change, transactions);
}

void RunningState::StartLoginWorkflow() {
    const Ref<ScreenBuilder> login = manager.Get()->loginWorkflowBuilder;
    manager.Get()->SwitchWorkflow(*login);
    screenHUD->BeginTransition(WorkflowChangeTransaction);
    DoTransition(login);
}

void RunningState::DoTransition(const Ref<ScreenBuilder>& next) {
    logger.Debug("DoTransition: nextLayer '{0}'", next->node->name);
    nextLayer = next;
    next->Show().SetAsFirstSibling();  // behind the one that leaves
    AppWorkflowManager::WorkflowOf(*next).StartWorkflow();
    manager.Get()->currentLayer->TransitionOut("anim://the-app/workflow/exit");
}

void RunningState::DoTransitionExit() {
    AppWorkflowManager& app = *manager.Get();
    if (!nextLayer) return;
    const Ref<ScreenBuilder> old = std::exchange(app.currentLayer, std::exchange(nextLayer, nullptr));
    old->SetAsFirstSibling();
    old->KillTransition();
    logger.Debug("DoTransitionExit: old workflow complete '{0}'", old->node->name);
    AppWorkflowManager::WorkflowOf(*old).OnWorkflowComplete();
    AppWorkflowManager::WorkflowOf(*app.currentLayer).OnWorkflowStart();
    app.notificationManager->PrepareToProcess();
    if (screenHUD->IsInTransition()) screenHUD->EndTransition(WorkflowChangeTransaction);
}

}  // namespace Kelmo
