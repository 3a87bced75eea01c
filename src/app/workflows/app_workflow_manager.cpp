#include "app/workflows/app_workflow_manager.h"
#include "app/workflows/app_states.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(AppWorkflowManager,
         inject<&T::loginManager, &T::screenHUD, &T::navStack, &T::refreshManager, &T::spinnerModel, &T::dataManager,
                &T::device>(),
         inject<&T::notificationManager>(),
         property<&T::loginWorkflowBuilder, &T::parentWorkflowBuilder, &T::studentWorkflowBuilder>(),
         on<&T::OpenInBrowser>(WorkflowSignals::cmd_TheApp_OpenInBrowser),
         on<&T::FlushData>(LoginSignals::cmd_Logout, UserSignals::cmd_GradeChanged))

// With the next frame, when the builders are there, too.
void AppWorkflowManager::OnStarted() {
    screenHUD->SetIsFirstEnabled(false);
    screenHUD->BeginTransition(LoaderState::loaderTransition);
    screenHUD->BeginTransaction(LoaderState::loaderTransaction);
    BeginAnewOnAbort();
    GoToState(Make<LoaderState>(*this));
    refreshManager.Prepare();
    loginWorkflowBuilder->Build();
    parentWorkflowBuilder->Build();
    studentWorkflowBuilder->Build();
}

void AppWorkflowManager::OnDestroyed() {
    if (currentState) bus->UnRegister(*currentState);
}

void AppWorkflowManager::GoToState(const Ref<Object>& state) {
    logger->Debug("GoToState {0}", *state);
    if (currentState) bus->UnRegister(*currentState);
    graph->Resolve(*state);
    currentState = state;
    bus->Register(*state);
}

void AppWorkflowManager::GoToRunningState() {
    screenHUD->SetIsFirstEnabled(true);
    screenHUD->SetIsSecondEnabled(true);
    GoToState(Make<RunningState>(*this));
    refreshManager->ApplicationLoaded();
}

void AppWorkflowManager::BeginAnewOnAbort() {
    screenHUD->OnAbort(Guarded(*this, [this] { node->stage.scenes.Load("scene_app_loader"); }));
}

void AppWorkflowManager::SwitchWorkflow(const ScreenBuilder& nextWorkflow) {
    if (currentLayer) WorkflowOf(*currentLayer).WorkflowComplete();
    WorkflowOf(nextWorkflow).InitWorkflowUI();
}

void AppWorkflowManager::OnAppPaused(bool pause) {
    if (!pause) spinnerModel->ResetTime();
    if (!currentLayer) {
        if (pause) refreshManager->OnApplicationPauseBeforeWorkflow();
        return;
    }
    IWorkflowManager& workflow = WorkflowOf(*currentLayer);
    if (!pause) notificationManager->OnGainFocus();
    pause ? workflow.OnAppPause() : workflow.OnAppResume();
    refreshManager->OnApplicationPause(pause);
}

void AppWorkflowManager::OpenInBrowser(const std::string& url) {
    static constexpr std::string_view euro = "€";
    std::string address = url;
    for (std::size_t at; (at = address.find(euro)) != address.npos;) address.replace(at, euro.size(), "%E2%82%AC");
    device->OpenUrl(address);
}

void AppWorkflowManager::FlushData() {
    logger->Info("User logged out or grade changed. flushing the data manager");
    dataManager->Flush();
}

}  // namespace Kelmo
