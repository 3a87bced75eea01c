#include "net/request/network_manager.h"

namespace Kelmo {

DESCRIBE(INetworkManager_Impl)

INetworkManager_Impl::INetworkManager_Impl(Ref<IRoutineManager> routines, Ref<IRequestExecuter> driver, int maxSize,
                                           DeltaMetric& inProgressMetric)
    : routines(std::move(routines)), driver(std::move(driver)), maxSize(maxSize), inProgressMetric(inProgressMetric) {}

void INetworkManager_Impl::Execute(const Ref<DataRequest>& request) {
    if (request->url.empty()) {
        logger.Debug("bypass Execute due to null url");
        request->Status = RequestStatus::Ready;
        DataResponse nothing{.ResponseCode = 200};
        request->onComplete(*request, nothing);
    } else if (inProgressMetric.Count < maxSize) {
        Send(request);
    } else {
        request->Status = RequestStatus::Queued;
        waitingQueue.push_back(request);
        logger.Debug("Queued: {0} {1} {2}", waitingQueue.size(), request->Method(), request->url);
    }
}

void INetworkManager_Impl::Send(const Ref<DataRequest>& request) {
    inProgressMetric.Increment();
    logger.Debug("Execute: {0} {1}", request->Method(), request->url);
    request->onComplete = [this, receive = std::move(request->onComplete)](DataRequest& request,
                                                                           DataResponse& response) {
        inProgressMetric.Decrement();
        routines->ExecuteInNextFrame([this] { ExecuteNext(); });
        logger.Debug("OnComplete: {0} {1} {2}", request.Method(), request.url, response.ResponseCode);
        if (request.Status != RequestStatus::Aborted) receive(request, response);
    };
    driver->Execute(request);
}

void INetworkManager_Impl::ExecuteNext() {
    if (waitingQueue.empty()) return;
    const Ref<DataRequest> next = waitingQueue.front();
    waitingQueue.pop_front();
    Execute(next);
}

}  // namespace Kelmo
