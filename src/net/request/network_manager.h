// A queue of requests. A few of them are under way at a time, the others wait for their turn.
#pragma once

#include "core/smart_logger.h"
#include "net/metrics/metric_manager.h"
#include "net/request/request_executor.h"
#include "net/request/routine_manager.h"

#include <deque>

namespace Kelmo {

class INetworkManager {
public:
    virtual ~INetworkManager() = default;
    virtual void Execute(const Ref<DataRequest>&) = 0;
};

class INetworkManager_Impl : public Object, public INetworkManager {
    DESCRIBED
public:
    INetworkManager_Impl(Ref<IRoutineManager>, Ref<IRequestExecuter>, int maxSize, DeltaMetric& inProgressMetric);
    void Execute(const Ref<DataRequest>&) override;
    void SwapDriver(Ref<IRequestExecuter> other) { driver = std::move(other); }

private:
    void Send(const Ref<DataRequest>&);
    void ExecuteNext();

    SmartLogger& logger = SmartLogger::GetLogger<INetworkManager_Impl>();
    const Ref<IRoutineManager> routines;
    Ref<IRequestExecuter> driver;
    const int maxSize;
    DeltaMetric& inProgressMetric;
    std::deque<Ref<DataRequest>> waitingQueue;
};

}  // namespace Kelmo
