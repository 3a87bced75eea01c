// How words and pens tell their screen of the finger.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {
class HighlightAnswerItem;
class PenModel;
}  // namespace Kelmo::App::Mission

namespace Kelmo::App::Mission::HighlightQuestionSignals {

// With the Ref<HighlightAnswerItem>.
inline constexpr Command<Ref<HighlightAnswerItem>> cmd_Answer_PointerDown{
    "cmd://highlight-question/answer/pointer/Down"};
inline constexpr Command<Ref<HighlightAnswerItem>> cmd_Answer_PointerUp{"cmd://highlight-question/answer/pointer/up"};
inline constexpr Command<Ref<HighlightAnswerItem>> cmd_Answer_Click{"cmd://highlight-question/answer/pointer/Click"};

inline constexpr Command<Ref<PenModel>> cmd_Pen_Click{"cmd://highlight-question/color-swatch-clicked"};
inline constexpr Command<> cmd_Check{"cmd://highlight-question/check-question"};

}  // namespace Kelmo::App::Mission::HighlightQuestionSignals
