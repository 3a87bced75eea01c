#pragma once

#include <string_view>

namespace Kelmo::BouncySums::BouncySumsSignals {

inline constexpr std::string_view OpenMulitplicationGame = "cmd://multiplication/open";  // with its model
inline constexpr std::string_view OpenMulitplicationGameMixedNumbers = "cmd://multiplication/open/mixedNumbers";
inline constexpr std::string_view PlayAgain = "cmd://multiplication/playagain";
inline constexpr std::string_view ShowEndLayout = "cmd://multiplication/show/end";
inline constexpr std::string_view ShowStartLayout = "cmd://multiplication/show/start";
inline constexpr std::string_view BackToStartFromGame = "cmd://multiplication/back/start/fromGame";
inline constexpr std::string_view BackToStartFromEnd = "cmd://multiplication/back/start/fromEnd";

}  // namespace Kelmo::BouncySums::BouncySumsSignals
