// Brackets long work: while a transaction is open the spinner turns and nothing can be touched. A transition only
// keeps fingers away.
//
//     hud->BeginTransaction("txn://mission/start").OnAbort([this] { bus->Publish("cmd://mission/aborted"); });
//     ...
//     hud->EndTransaction([this] { bus->Publish("cmd://mission-playlist/ready"); }, {"txn://mission/start"});
#pragma once

#include "core/bus.h"
#include "net/hud/screen_hud_request_manager.h"

namespace Kelmo {

class ScreenHUD : public Object {
    DESCRIBED
public:
    using Callback = std::function<void()>;

    ScreenHUD(Ref<Bus>, Ref<IScreenHUD_UI>, Ref<ScreenHUD_RequestManager>, Ref<SpinnerModel>, Ref<IRoutineManager>);

    // `forgive` lets a key be that is open already. The transaction stays open after its timeout.
    ScreenHUD& BeginTransaction(const std::string& key, bool forgive = false, float timeout = 5,
                                Callback timeoutCallback = nullptr);
    ScreenHUD& OnAbort(Callback);  // when the user gives up on what is under way now
    void Await(const Ref<JsonRequest>&);  // calls its `onAbort` when the user gives up before it has been answered

    // The callback comes when the spinner has gone, which may be within the call.
    void EndTransaction(Callback, std::initializer_list<std::string> keys);
    void EndTransaction(std::initializer_list<std::string> keys) { EndTransaction(nullptr, keys); }
    void EndTransactionIfContains(const std::string& key);
    bool HasRunningTransaction(const std::string& key) const { return runningTransactions.contains(key); }
    bool IsInTransaction() const { return !runningTransactions.empty(); }
    std::string GetRunningTransactionList() const;

    void BeginTransition(const std::string& key);  // the key is for the log
    void EndTransition(const std::string& key);
    bool IsInTransition() const { return isInTransition; }

    void TerminateAll();
    void Execute(const Ref<JsonRequest>& request) { requestManager->Execute(request); }

    void SetIsFirstEnabled(bool on) { hudUX->SetIsFirstEnabled(on); }
    void SetIsSecondEnabled(bool on) { hudUX->SetIsSecondEnabled(on); }
    void ShowError(const std::string& message, const std::string& first_command, const std::string& second_command);

private:
    void OnTransactionComplete(std::initializer_list<std::string> keys);
    void OnUXDone();
    void OnRequestsAborted();
    void CallAbortCallbacks();

    SmartLogger& logger = SmartLogger::GetLogger<ScreenHUD>();
    const Ref<Bus> bus;
    const Ref<IScreenHUD_UI> hudUX;
    const Ref<ScreenHUD_RequestManager> requestManager;
    const Ref<SpinnerModel> spinnerModel;
    const Ref<IRoutineManager> routines;
    std::set<std::string> runningTransactions;
    std::vector<Callback> endTransactionCallbacks;
    std::vector<Callback> abortTransactionCallbacks;
    std::vector<Weak<JsonRequest>> awaitedRequests;  // also in the background, where no spinner tells of them
    bool isInTransition = false;
};

}  // namespace Kelmo
