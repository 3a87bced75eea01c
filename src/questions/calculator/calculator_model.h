// A sum whose answer is typed on a calculator: "12", "3,5", "3/4", "2 1/3" with a no-break space, or "7 r. 3".
#pragma once

#include "questions/choice/question_models.h"

namespace Kelmo {
class SkinModel;
}

namespace Kelmo::App::Mission {

class nonTypingInputField;

namespace CalculatorSignals {

inline constexpr Command<std::string> cmd_Number_Button{"cmd://questiontype/calculator/number-button"};  // the digit
inline constexpr Command<> cmd_Comma_Button{"cmd://questiontype/calculator/comma-button"};
inline constexpr Command<> cmd_Clear_Input{"cmd://questiontype/calculator/clear-input"};
inline constexpr Command<> cmd_Submit_Button{"cmd://questiontype/calculator/submit-button"};
inline constexpr Command<bool> cmd_Set_Confirm_State{"cmd://questiontype/calculator/set-confirm-state"};
inline constexpr Command<Ref<nonTypingInputField>> cmd_Select_InputField{
    "cmd://questiontype/calculator/select-inputfield"};
inline constexpr Command<Ref<SkinModel>> cmd_Set_Question_Color{"cmd://questiontype/calculator/set-question-color"};

}  // namespace CalculatorSignals

inline constexpr std::string_view noBreakSpace = "\u00A0";

enum class CalculatorState { Standard, Division, Remainder };  // a division is a fraction

class AdaptiveMathCalculatorModel : public QuestionLite, public RouteType<"open_calculator"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;

    std::string answer() const { return answers.empty() ? "" : answers.front()->answer; }
    bool IsAnswer(const std::string& typed) const;
    CalculatorState answerType() const;
    CalculatorState questionType() const;
};

// What stands to the left and to the right of the sign. A number without one is all left.
struct CalculatorSum {
    std::string left, sign, right;

    static CalculatorSum Parse(std::string question);
};

// A mixed number to show. Whatever is none, also a fraction without a whole part, stays one text.
struct DivisionSubPartModel {
    std::string whole, top_div, bottom_div;

    static DivisionSubPartModel Parse(std::string text);

    bool show_whole() const { return !whole.empty(); }
    bool show_div() const { return !top_div.empty() || !bottom_div.empty(); }
};

}  // namespace Kelmo::App::Mission
