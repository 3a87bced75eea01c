// Routines: code that waits for frames, seconds or conditions, written from top to bottom.
//
//     Routine QuestionScreen::ShowAnswers() {
//         for (const Ref<AnswerButton>& answer : answers) {
//             answer->node->SetActive(true);
//             co_await Seconds(0.1f);
//         }
//     }
//
// Take parameters by value, and never make a lambda with captures a routine: both would dangle.
#pragma once

#include "engine/time/clock.h"
#include "engine/time/job.h"

#include <coroutine>
#include <exception>
#include <functional>

namespace Engine {

class RoutineJob;

class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();  // with the routines that it waits for: they live in its frame
    }

    // Waiting for another routine starts it at once and rethrows what it throws.
    bool await_ready() const noexcept { return false; }
    Handle await_suspend(Handle waiting) noexcept;
    void await_resume() const;

private:
    friend class RoutineJob;
    explicit Routine(Handle handle) : handle(handle) {}

    Handle handle;
};

// What a routine waits for. The condition is asked once a frame, from the next frame on; without one the wait
// is over at the end of the current frame.
struct Wait {
    std::function<bool(const Clock&)> isOver;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle waiting) noexcept;
    void await_resume() const noexcept {}
};

Wait NextFrame();
Wait EndOfFrame();
Wait Frames(int count);
Wait Seconds(float);      // of game time
Wait RealSeconds(float);  // whatever the game's time scale
Wait Until(std::function<bool()> condition);

// A routine that has been started.
class RoutineJob final : public Job {
public:
    RoutineJob(Routine, const Clock&);

private:
    friend struct Wait;
    friend class Jobs;

    void Resume();
    void Advance();
    void EndFrame();
    void Free() override { routine = {}; }

    Routine routine;
    Routine::Handle innermost;  // the one that waits, of those that wait for each other
    Wait wait;
    const Clock& clock;
    long waitingSince = 0;
};

struct Routine::promise_type {
    struct BackToCaller {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle finished) noexcept {
            const Handle caller = finished.promise().caller;
            if (!caller) return std::noop_coroutine();
            return caller;
        }
        void await_resume() const noexcept {}
    };

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    BackToCaller final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { error = std::current_exception(); }

    Handle caller;
    RoutineJob* job = nullptr;
    std::exception_ptr error;
};

}  // namespace Engine
