// Told whenever a screen comes or goes.
#pragma once

#include <string_view>

namespace Kelmo::TransitionSignals {

inline constexpr std::string_view cmd_Screen_Transition_In = "cmd://screen/transition/in";
inline constexpr std::string_view cmd_Screen_Transition_Out = "cmd://screen/transition/out";

}  // namespace Kelmo::TransitionSignals
