#include "net/hud/screen_hud_request_manager.h"
#include "engine/objects/console.h"

namespace Kelmo {

DESCRIBE(ScreenHUD_RequestManager,
    singleton(),
    constructor<T, Ref<IScreenHUD_UI>, Ref<JsonRequestManager>, Ref<SpinnerModel>>())

ScreenHUD_RequestManager::ScreenHUD_RequestManager(Ref<IScreenHUD_UI> ui, Ref<JsonRequestManager> requests,
                                                   Ref<SpinnerModel> spinner)
    : hudUX(std::move(ui)), requestManager(std::move(requests)), spinnerModel(std::move(spinner)) {
    hudUX->Retry.Add(*this, [this] { OnHudUXRetry(); });
    hudUX->Abort.Add(*this, [this] { OnHudUXAbort(); });
}

void ScreenHUD_RequestManager::Execute(const Ref<JsonRequest>& request) {
    if (!request->background && runningTransactions.contains(request->url)) {
        logger.Error("Execute \"{0} {1}\" is already running. Nesting is not possible.", request->Method(),
                     request->url);
        return;
    }
    if (!request->background) Begin(request);
    request->onComplete = [this, receive = request->onComplete, before = stops](const Ref<JsonRequest>& request,
                                                                                int code, Json& reply) {
        Complete(request, receive, code, reply, stops != before);
        return true;
    };
    requestManager->Execute(request);
}

void ScreenHUD_RequestManager::Begin(const Ref<JsonRequest>& request) {
    runningTransactions[request->url] = request;
    spinnerModel->Begin(request->url);
    logger.Debug("Execute: {0}: {1} {2}", runningTransactions.size(), request->Method(), request->url);
}

void ScreenHUD_RequestManager::Complete(const Ref<JsonRequest>& request, const JsonRequest::OnComplete& receive,
                                        int code, Json& reply, bool isStopped) {
    bool isHandled = false;
    if (request->semiOffline || (code > 0 && code < 500))
        Attempt(request->url, [&] { isHandled = receive(request, code, reply); });
    if (!isHandled && !request->semiOffline) {
        if (!isStopped) Park(request, code, reply);  // else the user would have to say "Stop" again for each of them
    } else if (!request->background && runningTransactions.erase(request->url)) {
        spinnerModel->End(request->url);
        logger.Debug("OnRequestComplete: Transaction {0} with key: {1}", runningTransactions.size(), request->url);
        if (runningTransactions.empty()) Completed();
    }
}

void ScreenHUD_RequestManager::Park(const Ref<JsonRequest>& request, int code, const Json& reply) {
    logger.Debug("Request failed due to connection or other errors: {0} {1}", request->Method(), request->url);
    erroredRequests.push_back(request);
    if (std::exchange(IsErrored, true)) return;
    const bool isCutOff = code < 300;  // somebody else has answered, such as a hotel with its login page
    hudUX->ChangeToErrored(isCutOff ? 0 : code, reply);
    const std::string& authorization = request->authorization;
    logger.Error("Error \"{0}\" when \"{1} {2}\" with authenticationType: \"{3}\"", code, request->Method(),
                 request->url, authorization.starts_with("Basic")    ? "Basic"
                               : authorization.starts_with("Bearer") ? "Bearer"
                                                                     : "None");
}

void ScreenHUD_RequestManager::OnHudUXRetry() {
    logger.Debug("Retrying {0} errored requests", erroredRequests.size());
    IsErrored = false;
    spinnerModel->ResetTime();
    BeforeRetry();
    for (const Ref<JsonRequest>& request : std::exchange(erroredRequests, {})) {
        logger.Debug("Retrying: {0}", request->url);
        if (request->background && !runningTransactions.contains(request->url)) {
            request->background = false;  // now the user waits for it
            Begin(request);
        }
        requestManager->Execute(request);
    }
}

void ScreenHUD_RequestManager::OnHudUXAbort() {
    const auto stopped = std::pair(runningTransactions, erroredRequests);  // which live until those who wait have heard
    TerminateAll();
    Aborted();
}

void ScreenHUD_RequestManager::TerminateAll() {
    logger.Debug("Terminating all ({0}) requests", runningTransactions.size());
    for (const auto& [url, request] : runningTransactions) request->Abort();
    for (const Ref<JsonRequest>& request : erroredRequests) request->Abort();
    runningTransactions.clear();
    erroredRequests.clear();
    spinnerModel->Clear();
    IsErrored = false;
    ++stops;
}

}  // namespace Kelmo
