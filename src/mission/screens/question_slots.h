// Which slot shows a question that no route leads to.
#pragma once

#include "mission/question/question_type.h"

namespace Kelmo::App::Mission {

inline constexpr std::string_view defaultQuestionScreen = "defaultQuestionScreen";  // for all that have none
inline constexpr std::string_view brokenQuestionScreen = "brokenQuestionScreen";    // for those that theirs cannot show

std::string_view SlotOf(QuestionType, std::string_view display_type, bool isLayoutV2);

}  // namespace Kelmo::App::Mission
