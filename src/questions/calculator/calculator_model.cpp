#include "questions/calculator/calculator_model.h"

#include <charconv>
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

// ---- The answer

static std::vector<double> NumbersIn(std::string text) {
    std::ranges::replace(text, ',', '.');
    std::vector<double> numbers;
    const char *at = text.data(), *const end = at + text.size();
    while (at != end) {
        double number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc()) numbers.push_back(number);
        at = error == std::errc() ? next : at + 1;
    }
    return numbers;
}

// One number, or a quotient and its remainder.
static std::vector<double> ValueOf(const std::string& answer) {
    const std::vector<double> numbers = NumbersIn(answer);
    if (answer.find('/') == answer.npos || numbers.size() < 2) return numbers;
    const double top = numbers[numbers.size() - 2], bottom = numbers.back();
    const double whole = numbers.size() > 2 ? numbers.front() : 0;
    return {(whole * bottom + top) / bottom};
}

// "2 6/8" is right for 2 3/4, and "24,0" for 24. But whoever is given a number without a sum has to write that number
// in another form.
bool AdaptiveMathCalculatorModel::IsAnswer(const std::string& typed) const {
    const bool isSum = !CalculatorSum::Parse(question).sign.empty();
    return isSum ? ValueOf(typed) == ValueOf(answer()) : typed == answer();
}

// ---- What is asked

CalculatorSum CalculatorSum::Parse(std::string question) {
    static const std::regex sum("([^0-9]*[0-9].*?)(\\+|-|−|x|×|·|:)(.*)");  // words before it may have a colon, too
    std::erase(question, '=');
    std::smatch parts;
    if (std::regex_match(question, parts, sum)) return {parts[1], parts[2], parts[3]};
    return {.left = question};
}

DivisionSubPartModel DivisionSubPartModel::Parse(std::string text) {
    static const std::regex spaces("(\\s|\u00A0)+"), ends("^ | $"), mixed("([^ /]+) ([^ /]+)/([^ /]+)");
    text = std::regex_replace(std::regex_replace(text, spaces, " "), ends, "");
    std::smatch parts;
    if (std::regex_match(text, parts, mixed)) return {parts[1], parts[2], parts[3]};
    return {.whole = text};
}

}  // namespace Kelmo::App::Mission
