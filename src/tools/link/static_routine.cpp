#include "tools/link/static_routine.h"

namespace Kelmo::TDD {

DESCRIBE(StaticRoutine)

static Routine EndAfter(float delay, Ref<ITestManager> testManager) {
    co_await Seconds(delay);
    testManager->TestCaseEnded();
}

Ref<RoutineJob> StaticRoutine::DoRoutine(float delay, Ref<ITestManager> testManager) {
    return instance.Lock()->Start(EndAfter(delay, std::move(testManager)));
}

}  // namespace Kelmo::TDD
