// The gate for all calls of the API. What fails for want of a network or a healthy server is kept until the user
// says "Retry" or "Stop" in the one dialog that is shown for all of them.
#pragma once

#include "net/hud/screen_hud_ui.h"
#include "net/hud/spinner_model.h"
#include "net/request/json_request_manager.h"

#include <deque>

namespace Kelmo {

class ScreenHUD_RequestManager : public Object {
    DESCRIBED
public:
    ScreenHUD_RequestManager(Ref<IScreenHUD_UI>, Ref<JsonRequestManager>, Ref<SpinnerModel>);

    // Refuses a foreground request while another one for its URL is under way: its callbacks never run.
    void Execute(const Ref<JsonRequest>&);
    void TerminateAll();

    Event<> Completed;    // no foreground request is under way any more
    Event<> BeforeRetry;  // of all that has failed
    Event<> Aborted;
    bool IsErrored = false;  // the dialog is up

private:
    void Begin(const Ref<JsonRequest>&);
    void Complete(const Ref<JsonRequest>&, const JsonRequest::OnComplete& receive, int code, Json& reply,
                  bool isStopped);
    void Park(const Ref<JsonRequest>&, int code, const Json& reply);
    void OnHudUXRetry();
    void OnHudUXAbort();

    SmartLogger& logger = SmartLogger::GetLogger<ScreenHUD_RequestManager>();
    const Ref<IScreenHUD_UI> hudUX;
    const Ref<JsonRequestManager> requestManager;
    const Ref<SpinnerModel> spinnerModel;
    std::map<std::string, Ref<JsonRequest>> runningTransactions;  // foreground requests by URL
    std::deque<Ref<JsonRequest>> erroredRequests;
    int stops = 0;  // how often the user has given up
};

}  // namespace Kelmo
