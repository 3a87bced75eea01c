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

// The screen of the game is still on its way out.
void PlayTime::End() {
    isOn = false;
    routineManager->ExecuteInNextFrame(Guarded(*this, [this] { CatchUp(); }));
}

void PlayTime::CatchUp() {
    if (isOn) return;  // the next game has begun
    for (const std::function<void()>& action : std::exchange(waiting, {})) WhenOver(action);
}

}  // namespace Kelmo
