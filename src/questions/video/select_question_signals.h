#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::SelectQuestionSignals {

inline constexpr Command<> cmd_Play_Video{"cmd://select/play-video"};
inline constexpr Command<> cmd_Stop_Video{"cmd://select/stop-video"};

}  // namespace Kelmo::SelectQuestionSignals
