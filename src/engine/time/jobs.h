// The routines and tweens that run by one clock. Components start theirs through Component::Start and
// Component::Animate. A service without a node starts them here, with itself as their owner, and stops them
// when it goes.
#pragma once

#include "engine/time/routine.h"
#include "engine/time/sequence.h"

#include <vector>

namespace Engine {

class Jobs {
public:
    explicit Jobs(const Clock& clock) : clock(clock) {}

    // A routine runs up to its first wait at once. A sequence is empty, to be filled, and begins with the next step.
    Ref<RoutineJob> Start(const void* owner, Routine, EndsWhen = EndsWhen::SwitchedOff);
    Sequence& Animate(const void* owner, EndsWhen = EndsWhen::Destroyed);

    void EndAllOf(const void* owner, EndsWhen what = EndsWhen::Destroyed);
    void StopTweens(const void* ownerOrTag);
    void CompleteTweens(const void* ownerOrTag);
    int PlayingTweens() const;

    void Advance();  // once a frame: all routines, then all tweens
    void EndFrame();

private:
    const Clock& clock;
    std::vector<Ref<RoutineJob>> routines;
    std::vector<Ref<Sequence>> sequences;
};

}  // namespace Engine
