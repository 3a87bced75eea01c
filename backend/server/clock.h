// The server's time, and the calls that wait for it.
#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

namespace Backend {

using Time = std::chrono::system_clock::time_point;
using Duration = std::chrono::milliseconds;

// May be used from several threads at once.
class Clock {
public:
    // One that is given a time moves only by Step; any other follows the machine's, and calls from its own thread.
    explicit Clock(std::optional<Time> startsAt);

    Time Now() const;
    std::int64_t Seconds() const;  // since 1970, as tables hold a time
    int Today() const;             // days since 1970, by the local calendar

    void After(Duration, std::function<void()> call);  // also when somebody sets the clock meanwhile
    void Step(Duration);  // makes the calls that fall due, each at its own time; a step back only sets the clock

private:
    using Uptime = std::chrono::nanoseconds;

    Uptime Running() const;  // for so long; it goes on while the machine sleeps, and whoever sets the clock
    void Run(std::stop_token);
    void CallFirst(std::unique_lock<std::mutex>&);

    mutable std::mutex mutex;
    std::optional<Time> startsAt;
    Uptime stepped{};  // since then
    std::multimap<Uptime, std::function<void()>> calls;
    std::condition_variable_any changed;
    std::jthread thread;
};

}  // namespace Backend
