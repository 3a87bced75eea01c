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

private:
    void Begin() { isOn = true; }
    void End();
    void CatchUp();

    const Ref<IRoutineManager> routineManager;
    std::vector<std::function<void()>> waiting;
    bool isOn = false;
};

}  // namespace Kelmo
