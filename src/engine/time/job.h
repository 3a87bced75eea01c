// Work that goes on over several frames and ends with its owner: a routine, or a sequence of tweens.
#pragma once

#include "engine/objects/ref.h"

namespace Engine {

// What ends a job before its time: its owner is switched off (and so also when it is destroyed), or only
// destroyed.
enum class EndsWhen : std::uint8_t { SwitchedOff, Destroyed };

class Job : public RefTarget {
public:
    virtual ~Job() = default;
    void Stop();  // also from inside the work itself

protected:
    // Keeps the work from being freed while it is on the stack.
    class Busy {
    public:
        explicit Busy(Job& job) : job(job), kept(job), wasBusy(std::exchange(job.busy, true)) {}
        ~Busy();

    private:
        Job& job;
        Ref<Job> kept;
        const bool wasBusy;
    };

    bool HasEnded() const { return ended; }

private:
    friend class Jobs;

    virtual void Free() = 0;  // lets go of all that the work has captured

    const void* owner = nullptr;
    EndsWhen end = EndsWhen::Destroyed;
    bool busy = false;
    bool ended = false;
};

}  // namespace Engine
