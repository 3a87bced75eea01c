#include "questions/calculator/calculator_model.h"

#include <regex>

namespace Kelmo::App::Mission {

DESCRIBE(AdaptiveMathCalculatorModel, extends<QuestionLite>(), json<&T::answers>(), tells<&T::ProvideSpec>())

CalculatorState AdaptiveMathCalculatorModel::answerType() const {
    if (answer().find('/') != std::string::npos) return CalculatorState::Division;
    return answer().find_first_of("rR") != std::string::npos ? CalculatorState::Remainder : CalculatorState::Standard;
}

CalculatorState AdaptiveMathCalculatorModel::questionType() const {
    return std::ranges::count(question, '/') > 1 ? CalculatorState::Division : CalculatorState::Standard;
}

DivisionSubPartModel DivisionSubPartModel::Parse(std::string text) {
    static const std::regex spaces("(\\s|\u00A0)+"), ends("^ | $"), mixed("([^ /]+) ([^ /]+)/([^ /]+)");
    text = std::regex_replace(std::regex_replace(text, spaces, " "), ends, "");
    std::smatch parts;
    if (std::regex_match(text, parts, mixed)) return {parts[1], parts[2], parts[3]};
    return {.whole = text};
}

}  // namespace Kelmo::App::Mission
