#pragma once

#include "net/request/routine_manager.h"

#include <deque>

namespace Kelmo {

// Runs routines one after the other, with a rest after every few, so that many of them do not stall a frame.
class QueuedExecutor : public RefTarget {
public:
    explicit QueuedExecutor(Ref<IRoutineManager> routines) : routines(std::move(routines)) {}

    void AddToQueue(std::function<Routine()> begin);
    void Flush() { queue.clear(); }  // the one that runs goes on to its end

private:
    Routine Work();

    const Ref<IRoutineManager> routines;
    std::deque<std::shared_ptr<std::function<Routine()>>> queue;  // the first one runs
};

}  // namespace Kelmo
