#include "backend/server/pool.h"

namespace Backend {

Pool::Pool(int threadCount, std::chrono::milliseconds timeLimit) : timeLimit(timeLimit) {
    for (int i = 0; i < threadCount; ++i) threads.emplace_back([this](std::stop_token stop) { Work(stop); });
}

Pool::~Pool() {
    for (std::jthread& thread : threads) thread.request_stop();
}

void Pool::Add(Job job) {
    const std::scoped_lock lock(mutex);
    waiting.push_back({std::move(job), std::chrono::steady_clock::now() + timeLimit});
    added.notify_one();
}

void Pool::Work(std::stop_token stop) {
    for (;;) {
        std::unique_lock lock(mutex);
        added.wait(lock, stop, [this] { return !waiting.empty(); });
        if (stop.stop_requested()) return;
        const Entry entry = std::move(waiting.front());
        waiting.pop_front();
        lock.unlock();
        entry.job(Deadline(entry.end, stop));
    }
}

}  // namespace Backend
