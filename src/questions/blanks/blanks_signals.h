#pragma once

#include <string_view>

namespace Kelmo::App::Mission::SignalsFillInTheBlanks {

inline constexpr std::string_view cmd_Answer_Click = "cmd://question/fill-in-blanks/check/click";  // with the button
inline constexpr std::string_view cmd_Feedback_Finished = "cmd://question/fill-in-blanks/feedback/finished";
inline constexpr std::string_view cmd_Onboarding_Done = "cmd://question/fill-in-the-blanks/onboarding-done";

}  // namespace Kelmo::App::Mission::SignalsFillInTheBlanks
