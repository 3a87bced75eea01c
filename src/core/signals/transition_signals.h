// Told whenever a screen comes or goes.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::TransitionSignals {

inline constexpr Command<> cmd_Screen_Transition_In{"cmd://screen/transition/in"};
inline constexpr Command<> cmd_Screen_Transition_Out{"cmd://screen/transition/out"};

}  // namespace Kelmo::TransitionSignals
