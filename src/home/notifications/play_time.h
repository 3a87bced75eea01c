// While a child plays a mission, a game or a battle, nothing covers it that can wait: the offer of an update,
// or what a tap on a toast opens.
#pragma once

#include "core/bus.h"
#include "net/request/routine_manager.h"

namespace Kelmo {

class PlayTime : public Object {
    DESCRIBED
public:
    PlayTime(const Ref<Bus>&, Ref<IRoutineManager>);

    bool IsOn() const { return isOn; }
    void WhenOver(std::function<void()> action);  // at once, when nobody plays

    // For what comes up by itself: after a game, a child first taps its way back.
    bool IsQuiet() const { return !isOn && !returning; }
    void WhenQuiet(std::function<void()> action);

private:
    using Actions = std::vector<std::function<void()>>;

    void Begin();
    void End();
    void CatchUp();
    static Routine WayBack(Ref<PlayTime>);

    const Ref<IRoutineManager> routineManager;
    Actions waiting, waitingForQuiet;
    bool isOn = false;
    Ref<RoutineJob> returning;
};

}  // namespace Kelmo
