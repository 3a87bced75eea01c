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

}  // namespace Engine
