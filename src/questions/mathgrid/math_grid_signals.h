// What the parts of a sum in columns tell each other.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission::SignalsMathGridQT {

inline constexpr Command<Json> cmd_Load{"cmd://mathgridqt/load"};  // the question
inline constexpr Command<> cmd_Disable{"cmd://mathgridqt/disable"};
inline constexpr Command<> cmd_Start{"cmd://mathgridqt/start"};  // these three are free for a hosting page
inline constexpr Command<> cmd_Ready{"cmd://mathgridqt/ready"};
inline constexpr Command<> cmd_Ended{"cmd://mathgridqt/ended"};
inline constexpr Command<> cmd_Grid_Ready{"cmd://mathgrid/grid/ready"};

inline constexpr Command<bool> cmd_Check_Answer{"cmd://mathgrid/checkanswer"};  // whether a page asks, which gets:
inline constexpr Command<bool> cmd_Answer_Validated{"cmd://mathgrid/answervalidated"};  // whether nothing is wrong

inline constexpr Command<int> cmd_Change_Lives{"cmd://mathgrid/changelives"};  // by so many
inline constexpr Command<int> cmd_Set_Lives{"cmd://mathgrid/setlives"};

// From the checker, the manager and the application, each with whether the sum is solved.
inline constexpr Command<bool> cmd_End{"cmd://mathgrid/end"};
inline constexpr Command<bool> cmd_Answer_Question{"cmd://mathgrid/answerquestion"};
inline constexpr Command<bool> cmd_Answer_And_Next{"cmd://mathgrid/answerandnext"};

}  // namespace Kelmo::App::Mission::SignalsMathGridQT
