#include "backend/server/clock.h"

#include <algorithm>
#include <ctime>

namespace Backend {

using std::chrono::system_clock;

Clock::Clock(std::optional<Time> startsAt) : startsAt(startsAt) {
    if (!startsAt) thread = std::jthread([this](std::stop_token stop) { Run(stop); });
}

Time Clock::Now() const {
    const std::scoped_lock lock(mutex);
    return startsAt ? *startsAt + stepped : system_clock::now();
}

Clock::Uptime Clock::Running() const {
    if (startsAt) return stepped;
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

std::int64_t Clock::Seconds() const { return system_clock::to_time_t(Now()); }

int Clock::Today() const {
    const std::time_t now = Seconds();
    std::tm local{};
    localtime_r(&now, &local);
    return int((now + local.tm_gmtoff) / (24 * 60 * 60));
}

void Clock::After(Duration delay, std::function<void()> call) {
    const std::scoped_lock lock(mutex);
    calls.emplace(Running() + delay, std::move(call));
    changed.notify_one();
}

void Clock::Step(Duration duration) {
    std::unique_lock lock(mutex);
    if (duration < Duration::zero()) return void(*startsAt += duration);
    const Uptime end = stepped + duration;
    while (!calls.empty() && calls.begin()->first <= end) {
        stepped = std::max(stepped, calls.begin()->first);
        CallFirst(lock);
    }
    stepped = end;
}

void Clock::Run(std::stop_token stop) {
    constexpr Uptime longestNap = std::chrono::seconds(5);  // for naps stand still while the machine sleeps
    std::unique_lock lock(mutex);
    while (changed.wait(lock, stop, [this] { return !calls.empty(); }) && !stop.stop_requested()) {
        const Uptime due = calls.begin()->first;
        if (due <= Running())
            CallFirst(lock);
        else
            changed.wait_for(lock, stop, std::min(due - Running(), longestNap),
                             [&] { return calls.begin()->first < due; });
    }
}

void Clock::CallFirst(std::unique_lock<std::mutex>& lock) {
    const auto entry = calls.extract(calls.begin());
    lock.unlock();  // the call may ask for the time, or for another call
    entry.mapped()();
    lock.lock();
}

}  // namespace Backend
