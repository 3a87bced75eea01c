#include "engine/time/job.h"

namespace Engine {

void Job::Stop() {
    const Busy busy(*this);
    ended = true;
}

Job::Busy::~Busy() {
    job.busy = wasBusy;
    if (wasBusy || !job.ended) return;
    job.Free();
    kept.Destroy();
}

void Jobs::Add(const void* owner, const Ref<Job>& job) {
    job->owner = owner;
    jobs.push_back(job);
}

void Jobs::StopAllOf(const void* owner) {
    for (std::size_t i = 0; i < jobs.size(); ++i)
        if (jobs[i] && jobs[i]->owner == owner) jobs[i]->Stop();
}

template <class Action>
void Jobs::ForEach(Action action) {
    const std::size_t count = jobs.size();  // those that are added meanwhile wait for the next step
    for (std::size_t i = 0; i < count; ++i) {
        const Ref<Job> job = jobs[i];
        if (!job) continue;
        const Job::Busy busy(*job);
        action(*job);
    }
    std::erase(jobs, nullptr);
}

void Jobs::Advance(float seconds) {
    ForEach([seconds](Job& job) { job.Advance(seconds); });
}

void Jobs::EndFrame() {
    ForEach([](Job& job) { job.EndFrame(); });
}

}  // namespace Engine
