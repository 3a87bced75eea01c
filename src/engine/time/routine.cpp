#include "engine/time/routine.h"

namespace Engine {

Routine::Handle Routine::await_suspend(Handle waiting) noexcept {
    handle.promise().caller = waiting;
    handle.promise().job = waiting.promise().job;
    return handle;
}

void Routine::await_resume() const {
    if (handle.promise().error) std::rethrow_exception(handle.promise().error);
}

void Wait::await_suspend(Routine::Handle waiting) noexcept {
    RoutineJob& job = *waiting.promise().job;
    job.innermost = waiting;
    job.wait = std::move(*this);
    job.waitingSince = job.currentFrame;
}

RoutineJob::RoutineJob(Routine started, const long& currentFrame)
    : routine(std::move(started)), innermost(routine.handle), currentFrame(currentFrame) {
    innermost.promise().job = this;
}

void RoutineJob::Resume() {
    const Busy busy(*this);
    innermost.resume();
    if (!routine.handle.done()) return;
    Stop();
    routine.await_resume();
}

void RoutineJob::Advance(float seconds) {
    if (wait.isOver && waitingSince != currentFrame && wait.isOver(seconds)) Resume();
}

void RoutineJob::EndFrame() {
    if (!wait.isOver) Resume();
}

}  // namespace Engine
