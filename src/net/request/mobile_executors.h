// Executors for networks that the usual one does not suit. No queue has one unless it is given there with SwapDriver.
#pragma once

#include "engine/device/device.h"
#include "net/request/request_executor.h"

namespace Kelmo {

// Leaves it to the system to give up on a request.
class IRequestExecutor_Android : public IRequestExecutor_WebRequest {
    DESCRIBED
public:
    using IRequestExecutor_WebRequest::IRequestExecutor_WebRequest;

private:
    friend class IRequestExecutor_iOS;
    float Timeout(const DataRequest&, bool) const override { return 0; }
    float Pause(int attempt) const override { return attempt + 1; }
};

// Tries once, and watches: where the system does not notice that the network has gone, it would wait for ever.
class IRequestExecutor_iOS : public Object, public IRequestExecuter {
    DESCRIBED
public:
    IRequestExecutor_iOS(Ref<IRequestExecutor_Android>, Ref<IRoutineManager>, Ref<Device>);
    void Execute(const Ref<DataRequest>& request) override { routines->StartRoutine(Watch(request)); }

private:
    Routine Watch(Ref<DataRequest>);

    SmartLogger& logger = SmartLogger::GetLogger<IRequestExecutor_iOS>();
    const Ref<IRequestExecutor_Android> androidExecutor;
    const Ref<IRoutineManager> routines;
    const Ref<Device> device;
};

}  // namespace Kelmo
