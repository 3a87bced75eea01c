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
    job.waitingSince = job.clock.frame;
}

Wait NextFrame() { return Frames(1); }

Wait EndOfFrame() { return {nullptr}; }

Wait Frames(int count) {
    return {[count](const Clock&) mutable { return --count <= 0; }};
}

Wait Seconds(float left) {
    return {[left](const Clock& clock) mutable { return (left -= clock.seconds) <= aHair; }};
}

Wait RealSeconds(float left) {
    return {[left](const Clock& clock) mutable { return (left -= clock.realSeconds) <= aHair; }};
}

Wait Until(std::function<bool()> condition) {
    return {[condition = std::move(condition)](const Clock&) { return condition(); }};
}

RoutineJob::RoutineJob(Routine started, const Clock& clock)
    : routine(std::move(started)), innermost(routine.handle), clock(clock) {
    innermost.promise().job = this;
}

void RoutineJob::Resume() {
    const Busy busy(*this);
    innermost.resume();
    if (!routine.handle.done()) return;
    Stop();
    routine.await_resume();
}

void RoutineJob::Advance() {
    if (wait.isOver && waitingSince != clock.frame && wait.isOver(clock)) Resume();
}

void RoutineJob::EndFrame() {
    if (!wait.isOver) Resume();
}

}  // namespace Engine
