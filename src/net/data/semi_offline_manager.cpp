#include "net/data/semi_offline_manager.h"
#include "net/api/network_signals.h"

namespace Kelmo {

SemiOfflineManager::SemiOfflineManager(IDataManager& dataManager, Ref<Bus> bus, Ref<IAuthService> auth,
                                       Ref<IRoutineManager> routines, Ref<IMetricManager> metrics,
                                       Ref<IRequestStorage> storage)
    : dataManager(dataManager), bus(std::move(bus)), auth(std::move(auth)), routines(std::move(routines)),
      requestStorage(std::move(storage)),
      inProgressMetric(metrics->CreateDeltaMetric("delta://network-requests/queue/semi-offline")) {}

void SemiOfflineManager::POST(const Ref<POSTRequest>& request, IDataManager::OnAnswer onAnswer) {
    const Item item = Make<QueueItem>(0, request, std::move(onAnswer));
    if (request->action && !request->action->href.empty()) {
        if (!userId.empty()) item->storageId = requestStorage->Add(userId, *request);
        Enqueue(item);
    } else {
        logger.Error("href should not be NULL for QueueItem POSTREQUEST");
    }
    routines->StartRoutine(AnswerInTime(item));
}

void SemiOfflineManager::Enqueue(const Item& item) {
    POSTRequest& request = *item->request;
    request.semiOffline = request.background = true;
    request.sender = login ? login : auth->CurrentToken();
    if (item->storageId != 0) request.id = std::to_string(item->storageId);
    pendingRequests.push_back(item);
    inProgressMetric.Increment();
    logger.Debug("POST {0} inprogress: {1}", item->storageId, inProgressMetric.Count);
    Execute();
}

// The child does not wait for the network.
Routine SemiOfflineManager::AnswerInTime(Item item) {
    co_await RealSeconds(2);
    if (item->onAnswer) std::exchange(item->onAnswer, nullptr)(Json::object(), true);
}

void SemiOfflineManager::Execute() {
    if (isSending || pendingRequests.empty()) return;
    isSending = true;
    const Ref<POSTRequest> request = pendingRequests.front()->request;
    logger.Debug("actual execute {0}", request->id);
    request->onSuccess = [this](const Json& reply) { OnSuccess(reply); };
    request->onError = [this](int code, const Json&) { OnError(code); };
    dataManager.POST(request);
}

void SemiOfflineManager::ExecuteInNextFrame() {
    routines->ExecuteInNextFrame([this] { Execute(); });
}

SemiOfflineManager::Item SemiOfflineManager::Dequeue() {
    const Item item = pendingRequests.front();
    pendingRequests.pop_front();
    inProgressMetric.Decrement();
    if (item->storageId != 0) requestStorage->Remove(item->storageId);
    return item;
}

void SemiOfflineManager::OnSuccess(const Json& reply) {
    isSending = false;
    const Item item = Dequeue();
    ExecuteInNextFrame();
    if (item->onAnswer) std::exchange(item->onAnswer, nullptr)(reply, false);
}

void SemiOfflineManager::OnError(int code) {
    isSending = false;
    const Ref<POSTRequest> request = pendingRequests.front()->request;
    logger.Debug("--onError '{0}' {1}", request->id, code);
    if (code == 401) return WaitForLogin(request->sender);
    const bool isRefused = code > 0 && code <= 500 && code / 100 != 3;  // who redirects is not our server
    if (isRefused) {
        logger.Error("HttpStatus not handled \"{0} {1} {2}\"", code, request->id, request->action->href);
        Dequeue();
    }
    routines->StartRoutine(Retry());
}

Routine SemiOfflineManager::Retry() {
    co_await RealSeconds(2.5f);
    Execute();
}

// Until their child has logged in again, its requests are in the storage only.
void SemiOfflineManager::WaitForLogin(const Ref<OAuth2Token>& refused) {
    const auto count =
        std::erase_if(pendingRequests, [&](const Item& item) { return item->request->sender == refused; });
    inProgressMetric.Count -= int(count);
    waitsForLogin = true;
    ExecuteInNextFrame();
}

void SemiOfflineManager::UserIdChanged(const std::string& id) {
    if (id.empty()) return;
    login = auth->CurrentToken();
    if (userId == id && !waitsForLogin) return;
    userId = id;
    waitsForLogin = false;
    routines->ExecuteInNextFrame([this] { Replay(); });
}

void SemiOfflineManager::Replay() {
    const std::vector<StoredRequest> stored = requestStorage->GetAll(userId);
    logger.Debug("{0} stored requests of {1}", stored.size(), userId);
    for (const auto& [id, request] : stored)
        if (std::ranges::find(pendingRequests, id, [](const Item& item) { return item->storageId; }) ==
            pendingRequests.end())
            Enqueue(Make<QueueItem>(id, request));
    bus->Publish(NetworkSignals::cmd_Log_Offline_Requests);
}

}  // namespace Kelmo
