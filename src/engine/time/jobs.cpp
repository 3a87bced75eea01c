#include "engine/time/jobs.h"
#include "engine/objects/console.h"

#include <algorithm>

namespace Engine {

// Those that are added meanwhile wait for the next step.
template <class T, class Action>
static void ForEach(std::vector<Ref<T>>& jobs, Action action) {
    const std::size_t count = jobs.size();
    for (std::size_t i = 0; i < count; ++i)
        if (const Ref<T> job = jobs[i]) Attempt("a routine or tween", [&] { action(*job); });
}

Ref<RoutineJob> Jobs::Start(const void* owner, Routine routine, EndsWhen end) {
    const Ref<RoutineJob> job = Make<RoutineJob>(std::move(routine), clock);
    job->owner = owner;
    job->end = end;
    routines.push_back(job);
    job->Resume();
    return job;
}

Sequence& Jobs::Animate(const void* owner, EndsWhen end) {
    const Ref<Sequence> sequence = Make<Sequence>();
    sequence->owner = owner;
    sequence->end = end;
    sequences.push_back(sequence);
    return *sequence;
}

void Jobs::EndAllOf(const void* owner, EndsWhen what) {
    const auto endIfMeant = [&](Job& job) {
        if (job.owner == owner && job.end <= what) job.Stop();
    };
    ForEach(routines, endIfMeant);
    ForEach(sequences, endIfMeant);
}

void Jobs::StopTweens(const void* ownerOrTag) {
    ForEach(sequences, [&](Sequence& sequence) {
        if (sequence.owner == ownerOrTag || sequence.tag == ownerOrTag) sequence.Stop();
    });
}

void Jobs::CompleteTweens(const void* ownerOrTag) {
    ForEach(sequences, [&](Sequence& sequence) {
        if (sequence.owner == ownerOrTag || sequence.tag == ownerOrTag) sequence.Complete();
    });
}

int Jobs::PlayingTweens() const {
    const auto isPlaying = [](const Ref<Sequence>& sequence) {
        return sequence && !sequence->whole && sequence->IsPlaying();
    };
    return std::ranges::count_if(sequences, isPlaying);
}

void Jobs::Advance() {
    ForEach(routines, [](RoutineJob& routine) { routine.Advance(); });
    ForEach(sequences, [this](Sequence& sequence) { sequence.Advance(clock); });
    std::erase(routines, nullptr);
    std::erase(sequences, nullptr);
}

void Jobs::EndFrame() {
    ForEach(routines, [](RoutineJob& routine) { routine.EndFrame(); });
}

}  // namespace Engine
