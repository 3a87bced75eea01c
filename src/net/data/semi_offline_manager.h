// Sends what must not be lost, such as a child's answers: one request after the other, each stored until the server
// has answered it, and always in the name of the child who gave it.
#pragma once

#include "core/bus.h"
#include "net/api/auth_service.h"
#include "net/data/data_manager.h"
#include "net/request/request_storage.h"

namespace Kelmo {

class SemiOfflineManager {
public:
    SemiOfflineManager(IDataManager&, Ref<Bus>, Ref<IAuthService>, Ref<IRoutineManager>, Ref<IMetricManager>,
                       Ref<IRequestStorage>);

    void POST(const Ref<POSTRequest>&, IDataManager::OnAnswer);
    void UserIdChanged(const std::string& userId);  // after every login, also one of the same child

private:
    struct QueueItem {
        int storageId;
        Ref<POSTRequest> request;
        IDataManager::OnAnswer onAnswer;  // null once it has been called
    };
    using Item = Ref<QueueItem>;
    using RequestQueue = std::deque<Item>;

    static Routine AnswerInTime(Item);
    Routine Retry();
    void Enqueue(const Item&);
    void Execute();
    void ExecuteInNextFrame();
    void OnSuccess(const Json& reply);
    void OnError(int code);
    Item Dequeue();
    void WaitForLogin(const Ref<OAuth2Token>&);
    void Replay();

    SmartLogger& logger = SmartLogger::GetLogger<SemiOfflineManager>();
    IDataManager& dataManager;
    const Ref<Bus> bus;
    const Ref<IAuthService> auth;
    const Ref<IRoutineManager> routines;
    const Ref<IRequestStorage> requestStorage;
    DeltaMetric& inProgressMetric;
    RequestQueue pendingRequests;
    bool isSending = false;  // the first one
    std::string userId;
    Ref<OAuth2Token> login;  // of that user
    bool waitsForLogin = false;
};

}  // namespace Kelmo
