// How words and pens tell their screen of the finger.
#pragma once

#include <string_view>

namespace Kelmo::App::Mission::HighlightQuestionSignals {

// With the Ref<HighlightAnswerItem>.
inline constexpr std::string_view cmd_Answer_PointerDown = "cmd://highlight-question/answer/pointer/Down";
inline constexpr std::string_view cmd_Answer_PointerUp = "cmd://highlight-question/answer/pointer/up";
inline constexpr std::string_view cmd_Answer_Click = "cmd://highlight-question/answer/pointer/Click";

inline constexpr std::string_view cmd_Pen_Click = "cmd://highlight-question/color-swatch-clicked";  // a Ref<PenModel>
inline constexpr std::string_view cmd_Check = "cmd://highlight-question/check-question";

}  // namespace Kelmo::App::Mission::HighlightQuestionSignals
