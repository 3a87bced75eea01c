#include "engine/time/workers.h"
#include "engine/objects/console.h"

#include <algorithm>
#include <chrono>

namespace Engine {

Workers::~Workers() {
    {
        const std::lock_guard lock(mutex);
        ended = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
}

void Workers::Add(Task task) {
    const unsigned most = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);  // one may wait for a film
    ++underWay;
    {
        const std::lock_guard lock(mutex);
        waiting.push_back(std::make_unique<Task>(std::move(task)));
    }
    if (threads.size() < most) threads.emplace_back([this] { WorkOn(); });
    changed.notify_all();
}

void Workers::WorkOn() {
    for (std::unique_lock lock(mutex);;) {
        changed.wait(lock, [this] { return ended || !waiting.empty(); });
        if (ended) return;
        std::unique_ptr<Task> task = std::move(waiting.front());
        waiting.pop_front();
        lock.unlock();
        try {
            task->work();
        } catch (...) {  // is told on the main thread, and nothing follows on it
            task->fault = std::current_exception();
        }
        lock.lock();
        done.push_back(std::move(task));  // what it has captured may only be freed by the main thread
        changed.notify_all();
        if (onDone) onDone();
    }
}

void Workers::Deliver() {
    if (underWay == 0) return;
    std::deque<std::unique_ptr<Task>> ready;
    {
        const std::lock_guard lock(mutex);
        ready = std::exchange(done, {});
    }
    underWay -= ready.size();
    for (const std::unique_ptr<Task>& task : ready)
        Attempt("what follows on slow work", [&] { task->fault ? std::rethrow_exception(task->fault) : task->then(); });
}

void Workers::WhenDone(std::function<void()> call) {
    const std::lock_guard lock(mutex);
    onDone = std::move(call);
}

void Workers::Wait(float seconds) {
    std::unique_lock lock(mutex);
    changed.wait_for(lock, std::chrono::duration<float>(seconds), [this] { return done.size() == underWay; });
}

}  // namespace Engine
