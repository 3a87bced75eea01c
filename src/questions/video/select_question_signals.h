#pragma once

#include <string_view>

namespace Kelmo::SelectQuestionSignals {

inline constexpr std::string_view cmd_Play_Video = "cmd://select/play-video";
inline constexpr std::string_view cmd_Stop_Video = "cmd://select/stop-video";

}  // namespace Kelmo::SelectQuestionSignals
