// The commands that start a battle, live or by turns.
#pragma once

#include <string_view>

namespace Kelmo::BattleSignals {

inline constexpr std::string_view cmd_mission_start_biglivebattle_button_clicked =
    "cmd://mission/start-biglivebattle-button-clicked";
inline constexpr std::string_view cmd_mission_livebattle_on_questionWorkflow_is_built =
    "cmd://mission/livebattle-on-questionWorkflow-is-built";
inline constexpr std::string_view cmd_mission_start_splashbattle = "cmd://mission/start-splashbattle";

}  // namespace Kelmo::BattleSignals
