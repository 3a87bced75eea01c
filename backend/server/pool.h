// Threads for work that takes long.
#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace Backend {

// Work that could hang looks at this now and then, and gives up.
class Deadline {
public:
    Deadline(std::chrono::steady_clock::time_point end, std::stop_token stop) : end(end), stop(std::move(stop)) {}
    bool HasPassed() const { return stop.stop_requested() || std::chrono::steady_clock::now() >= end; }

private:
    std::chrono::steady_clock::time_point end;
    std::stop_token stop;
};

// Jobs begin in the order of their coming, and their time runs while they wait. So none waits beyond its own deadline.
class Pool {
public:
    using Job = std::function<void(const Deadline&)>;

    Pool(int threadCount, std::chrono::milliseconds timeLimit);
    ~Pool();  // the deadline of running jobs passes; the others are dropped

    void Add(Job);

private:
    struct Entry {
        Job job;
        std::chrono::steady_clock::time_point end;
    };
    void Work(std::stop_token);

    const std::chrono::milliseconds timeLimit;
    std::mutex mutex;
    std::condition_variable_any added;
    std::deque<Entry> waiting;
    std::vector<std::jthread> threads;
};

}  // namespace Backend
