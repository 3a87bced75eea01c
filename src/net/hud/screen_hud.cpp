#include "net/hud/screen_hud.h"
#include "engine/objects/console.h"

#include <ranges>

namespace Kelmo {

DESCRIBE(ScreenHUD,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IScreenHUD_UI>, Ref<ScreenHUD_RequestManager>, Ref<SpinnerModel>,
                Ref<IRoutineManager>>())

ScreenHUD::ScreenHUD(Ref<Bus> bus, Ref<IScreenHUD_UI> ui, Ref<ScreenHUD_RequestManager> requests,
                     Ref<SpinnerModel> spinner, Ref<IRoutineManager> routines)
    : bus(std::move(bus)), hudUX(std::move(ui)), requestManager(std::move(requests)), spinnerModel(std::move(spinner)),
      routines(std::move(routines)) {
    requestManager->Aborted.Add(*this, [this] { OnRequestsAborted(); });
    hudUX->Done.Add(*this, [this] { OnUXDone(); });
}

// The last that was registered comes first. Those that are added meanwhile wait for the next time.
static void CallAll(std::vector<ScreenHUD::Callback>& callbacks) {
    const auto called = std::exchange(callbacks, {});
    for (const ScreenHUD::Callback& callback : called | std::views::reverse) Attempt("HUD", callback);
}

static Routine CallAfter(float seconds, ScreenHUD::Callback callback) {
    co_await Seconds(seconds);
    callback();
}

ScreenHUD& ScreenHUD::BeginTransaction(const std::string& key, bool forgive, float timeout, Callback timeoutCallback) {
    if (key.empty()) {
        logger.Error("BeginTransaction key is empty. It is a non-empty unique key. txn:// like");
        return *this;
    }
    if (!key.starts_with("txn://")) logger.Error("transaction naming convention \"{0}\"", key);
    if (runningTransactions.contains(key)) {
        if (!forgive)
            Console::Write({ConsoleKind::Error,
                            FormatText("Transaction '\"{0}\"' is already running. Nesting is not possible.", key)});
        return *this;
    }
    spinnerModel->Begin(key);
    runningTransactions.insert(key);
    logger.Debug("BeginTransaction: {0} with key {1}, no-spinners-count: {2}", runningTransactions.size(), key,
                 spinnerModel->UniqueTransactions);
    if (timeoutCallback)
        routines->StartRoutine(CallAfter(timeout, [this, key, timeoutCallback] {
            if (HasRunningTransaction(key)) timeoutCallback();
        }));
    return *this;
}

ScreenHUD& ScreenHUD::OnAbort(Callback callback) {
    abortTransactionCallbacks.push_back(std::move(callback));
    return *this;
}

void ScreenHUD::Await(const Ref<JsonRequest>& request) {
    std::erase_if(awaitedRequests, [](const Weak<JsonRequest>& one) { return !one.Get() || !one.Get()->onAbort; });
    awaitedRequests.push_back(request);
}

void ScreenHUD::EndTransaction(Callback callback, std::initializer_list<std::string> keys) {
    if (callback) endTransactionCallbacks.push_back(std::move(callback));
    OnTransactionComplete(keys);
    if (hudUX) hudUX->EndTransition();  // the view goes first when the app closes
}

void ScreenHUD::OnTransactionComplete(std::initializer_list<std::string> keys) {
    bool anyWasOpen = false;
    for (const std::string& key : keys) {
        if (runningTransactions.erase(key)) {
            anyWasOpen = true;
            spinnerModel->End(key);
        } else {
            logger.Info("OnTransactionComplete was already executed for '{0}'", key);
        }
    }
    if (keys.size() == 0)
        logger.Error("OnTransactionComplete with empty keys not supported.");
    else if (!anyWasOpen)
        logger.Error("OnTransactionComplete was already called for the given keys. not doing anything, "
                     "Transaction id: \"{0}\"", *keys.begin());
    else
        logger.Debug("OpenTransactions: {0}", GetRunningTransactionList());
}

void ScreenHUD::EndTransactionIfContains(const std::string& key) {
    if (HasRunningTransaction(key)) EndTransaction({key});
}

std::string ScreenHUD::GetRunningTransactionList() const {
    std::string list;
    for (const std::string& key : runningTransactions) list += key + " ";
    return list;
}

void ScreenHUD::OnUXDone() {
    if (IsInTransaction()) logger.Warning("ScreenHUD.OnDone transaction count: {0}", runningTransactions.size());
    logger.Debug("OnDone called");
    runningTransactions.clear();
    abortTransactionCallbacks.clear();
    CallAll(endTransactionCallbacks);
}

void ScreenHUD::OnRequestsAborted() {
    runningTransactions.clear();
    spinnerModel->Clear();
    CallAbortCallbacks();
}

// Who has been told that a request is given up must not hear of its answer. What begins meanwhile has callbacks of its
// own, which stay.
void ScreenHUD::CallAbortCallbacks() {
    endTransactionCallbacks.clear();
    std::vector<Callback> callbacks = std::exchange(abortTransactionCallbacks, {});
    for (const Weak<JsonRequest>& awaited : std::exchange(awaitedRequests, {})) {
        const Ref<JsonRequest> request = awaited.Lock();
        if (!request || !request->onAbort) continue;
        request->Abort();
        callbacks.push_back(std::exchange(request->onAbort, nullptr));
    }
    CallAll(callbacks);
}

void ScreenHUD::TerminateAll() {
    bus->Publish("cmd://screen-hud/terminate-all");
    logger.Debug("Terminating all ({0}) transactions", runningTransactions.size());
    std::vector<Ref<JsonRequest>> stopped;  // which live until those who wait have heard
    for (const Weak<JsonRequest>& request : awaitedRequests) stopped.push_back(request.Lock());
    requestManager->TerminateAll();
    runningTransactions.clear();
    CallAbortCallbacks();
}

void ScreenHUD::BeginTransition(const std::string& key) {
    logger.Debug("BeginTransition with key {0}", key);
    if (!std::exchange(isInTransition, true)) hudUX->StartTransition();
}

void ScreenHUD::EndTransition(const std::string& key) {
    logger.Debug("EndTransition with key {0}", key);
    if (!std::exchange(isInTransition, false)) logger.Warning("EndTransition: You are breaking the rule. Fix it.");
    hudUX->EndTransition();
}

void ScreenHUD::ShowError(const std::string& message, const std::string& first_command,
                          const std::string& second_command) {
    hudUX->ShowError(message, first_command, second_command);
}

}  // namespace Kelmo
