// The large parts of the app that follow each other: login, student and whatever comes. Each is a screen builder whose
// screen is one of these.
#pragma once

namespace Kelmo {

class IWorkflowManager {
public:
    virtual ~IWorkflowManager() = default;
    virtual void InitWorkflowUI() {}      // it is about to come
    virtual void StartWorkflow() {}       // it comes
    virtual void OnWorkflowStart() {}     // it is there
    virtual void WorkflowComplete() {}    // it is about to go
    virtual void OnWorkflowComplete() {}  // it has gone
    virtual void OnAppPause() {}
    virtual void OnAppResume() {}
};

}  // namespace Kelmo
