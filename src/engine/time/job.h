// Work that goes on over several frames and ends with its owner: a routine, or a sequence of tweens.
#pragma once

#include "engine/objects/ref.h"

#include <vector>

namespace Engine {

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

    virtual void Advance(float seconds) = 0;
    virtual void EndFrame() {}
    virtual void Free() = 0;  // lets go of all that the work has captured

    const void* owner = nullptr;
    bool busy = false;
    bool ended = false;
};

class Jobs {
public:
    void Add(const void* owner, const Ref<Job>&);
    void StopAllOf(const void* owner);
    void Advance(float seconds);
    void EndFrame();

private:
    template <class Action>
    void ForEach(Action);

    std::vector<Ref<Job>> jobs;
};

}  // namespace Engine
