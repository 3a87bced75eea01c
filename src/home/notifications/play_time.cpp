/*
 * Holds actions back while a game is on and runs them later, or at once when nothing is in the
 * way. Signals call Begin and End, which switch isOn; those in waiting run a frame after the end,
 * those in waitingForQuiet 2.5 seconds after it, while returning holds the routine that counts
 * them.
 */
#include "home/notifications/play_time.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"

namespace Kelmo {

DESCRIBE(PlayTime,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IRoutineManager>>(),
    on<&T::Begin>(MissionSignals::SHOW_QUESTION, NotificationSignals::cmd_Pause),
    on<&T::End>(NotificationSignals::cmd_Resume))

PlayTime::PlayTime(const Ref<Bus>& bus, Ref<IRoutineManager> routines) : routineManager(std::move(routines)) {
    bus->Register(*this);
}

void PlayTime::WhenOver(std::function<void()> action) {
    if (!isOn) return action();
    waiting.push_back(std::move(action));
}

void PlayTime::WhenQuiet(std::function<void()> action) {
    if (IsQuiet()) return action();
    waitingForQuiet.push_back(std::move(action));
}

void PlayTime::Begin() {
    isOn = true;
    if (returning) std::exchange(returning, nullptr)->Stop();
}

// The screen of the game is still on its way out.
void PlayTime::End() {
    // Only the end of a game that was on starts the count; a second resume does not start another.
    if (std::exchange(isOn, false)) returning = routineManager->StartRoutine(WayBack(*this));
    routineManager->ExecuteInNextFrame(Guarded(*this, [this] { CatchUp(); }));
}

Routine PlayTime::WayBack(Ref<PlayTime> time) {
    co_await Seconds(2.5f);
    // Cleared first, or IsQuiet would still say no and WhenQuiet would put each action back.
    time->returning = nullptr;
    for (const std::function<void()>& action : std::exchange(time->waitingForQuiet, {})) time->WhenQuiet(action);
}

void PlayTime::CatchUp() {
    if (isOn) return;  // the next game has begun
    // The list is taken out before it is walked, so actions may add new ones. If one of them
    // starts a game, WhenOver queues the rest again.
    for (const std::function<void()>& action : std::exchange(waiting, {})) WhenOver(action);
}

}  // namespace Kelmo
