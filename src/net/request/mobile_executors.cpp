#include "net/request/mobile_executors.h"

namespace Kelmo {

DESCRIBE(IRequestExecutor_Android,
    constructor<T, Ref<Http>, Ref<IRoutineManager>, Ref<IMetricManager>, Ref<ILocaleConfiguration>>())
DESCRIBE(IRequestExecutor_iOS, constructor<T, Ref<IRequestExecutor_Android>, Ref<IRoutineManager>, Ref<Device>>())

static constexpr float SLEEP_SECONDS_IN_WHILE_LOOP = 0.2f;
static constexpr float MAX_SECONDS_PER_TRY_WHILE_REACHABLE = 5, MAX_SECONDS_PER_TRY_WHILE_NOT_REACHABLE = 2;

IRequestExecutor_iOS::IRequestExecutor_iOS(Ref<IRequestExecutor_Android> worker, Ref<IRoutineManager> routines,
                                           Ref<Device> device)
    : androidExecutor(std::move(worker)), routines(std::move(routines)), device(std::move(device)) {}

Routine IRequestExecutor_iOS::Watch(Ref<DataRequest> request) {
    const Ref<RoutineJob> worker = routines->StartRoutine(androidExecutor->Download(request, 1));
    int reachable = 0, notReachable = 0;  // how often it was so when we looked
    while (request->Status == RequestStatus::Downloading) {
        co_await Seconds(SLEEP_SECONDS_IN_WHILE_LOOP);
        if (request->Status != RequestStatus::Downloading) break;
        ++(device->Network() == Reachability::None ? notReachable : reachable);
        const bool hangs = reachable * SLEEP_SECONDS_IN_WHILE_LOOP >= MAX_SECONDS_PER_TRY_WHILE_REACHABLE;
        const bool isCutOff = notReachable * SLEEP_SECONDS_IN_WHILE_LOOP >= MAX_SECONDS_PER_TRY_WHILE_NOT_REACHABLE;
        if (!hangs && !isCutOff) continue;
        logger.Debug(hangs ? "reachable kill {0}" : "non reachable kill {0}", request->url);
        routines->StopRoutine(worker);
        request->Status = RequestStatus::Errored;
        DataResponse none;
        request->onComplete(*request, none);
    }
}

}  // namespace Kelmo
