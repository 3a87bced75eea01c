#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission::SignalsFillInTheBlanks {

inline constexpr Command<> cmd_Answer_Click{"cmd://question/fill-in-blanks/check/click"};
inline constexpr Command<> cmd_Feedback_Finished{"cmd://question/fill-in-blanks/feedback/finished"};
inline constexpr Command<> cmd_Onboarding_Done{"cmd://question/fill-in-the-blanks/onboarding-done"};

}  // namespace Kelmo::App::Mission::SignalsFillInTheBlanks
