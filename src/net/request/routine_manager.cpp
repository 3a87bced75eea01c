#include "net/request/routine_manager.h"

namespace Kelmo {

DESCRIBE(IRoutineManager_Impl)

void IRoutineManager_Impl::StopRoutine(const Ref<RoutineJob>& routine) {
    if (routine) routine->Stop();
}

static Routine CallInNextFrame(std::function<void()> call) {
    co_await NextFrame();
    call();
}

void IRoutineManager_Impl::ExecuteInNextFrame(std::function<void()> call) { Start(CallInNextFrame(std::move(call))); }

}  // namespace Kelmo
