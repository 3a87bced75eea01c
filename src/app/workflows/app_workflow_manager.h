// Says which workflow is there. Until the first one has begun it is in the loader state, with the spinner on; then in
// the running state, which changes from one to the other.
#pragma once

#include "account/login/login_manager.h"
#include "app/workflows/refresh_manager.h"
#include "app/workflows/workflow_manager.h"
#include "home/notifications/notification_message_manager.h"
#include "navigation/navigation_stack.h"
#include "net/data/data_manager.h"

namespace Kelmo {

class AppWorkflowManager : public BehaviourV2 {
    DESCRIBED
public:
    void GoToState(const Ref<Object>& state);
    void GoToRunningState();
    void SwitchWorkflow(const ScreenBuilder& nextWorkflow);
    void BeginAnewOnAbort();  // whoever gives up waiting for a workflow would see nothing, or the home of another child
    static IWorkflowManager& WorkflowOf(const ScreenBuilder& builder) { return *builder.Resolve<IWorkflowManager>(); }

    Ref<ScreenBuilder> loginWorkflowBuilder, parentWorkflowBuilder, studentWorkflowBuilder;
    Ref<ScreenBuilder> currentLayer;
    Ref<NotificationMessageManager> notificationManager;

private:
    void OnStarted() override;
    void OnDestroyed() override;
    void OnAppPaused(bool pause) override;
    void OpenInBrowser(const std::string& url);
    void FlushData();

    Ref<ILoginManager> loginManager;
    Ref<ScreenHUD> screenHUD;
    Ref<NavigationStackV2> navStack;
    Laizy<RefreshManager> refreshManager;
    Ref<SpinnerModel> spinnerModel;
    Ref<IDataManager> dataManager;
    Ref<Device> device;
    Ref<Object> currentState;
};

}  // namespace Kelmo
