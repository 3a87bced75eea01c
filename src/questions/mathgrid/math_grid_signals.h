// What the parts of a sum in columns tell each other.
#pragma once

#include <string_view>

namespace Kelmo::App::Mission::SignalsMathGridQT {

inline constexpr std::string_view cmd_Load = "cmd://mathgridqt/load";  // the Json of the question
inline constexpr std::string_view cmd_Disable = "cmd://mathgridqt/disable";
inline constexpr std::string_view cmd_Start = "cmd://mathgridqt/start";  // these three are free for a hosting page
inline constexpr std::string_view cmd_Ready = "cmd://mathgridqt/ready";
inline constexpr std::string_view cmd_Ended = "cmd://mathgridqt/ended";
inline constexpr std::string_view cmd_Grid_Ready = "cmd://mathgrid/grid/ready";

inline constexpr std::string_view cmd_Check_Answer = "cmd://mathgrid/checkanswer";  // whether a page asks, which gets:
inline constexpr std::string_view cmd_Answer_Validated = "cmd://mathgrid/answervalidated";  // whether nothing is wrong

inline constexpr std::string_view cmd_Change_Lives = "cmd://mathgrid/changelives";  // by so many
inline constexpr std::string_view cmd_Set_Lives = "cmd://mathgrid/setlives";

// From the checker, the manager and the application, each with whether the sum is solved.
inline constexpr std::string_view cmd_End = "cmd://mathgrid/end";
inline constexpr std::string_view cmd_Answer_Question = "cmd://mathgrid/answerquestion";
inline constexpr std::string_view cmd_Answer_And_Next = "cmd://mathgrid/answerandnext";

}  // namespace Kelmo::App::Mission::SignalsMathGridQT
