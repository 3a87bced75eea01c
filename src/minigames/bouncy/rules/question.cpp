#include "minigames/bouncy/rules/question.h"

#include "engine/objects/format.h"

namespace Kelmo::BouncySums {

BouncySumsQuestion::BouncySumsQuestion(int first, int second, int table, float score)
    : question(FormatText("{0}x{1}=", first, second)),
      answer(std::to_string(first * second)),
      table(std::to_string(table)),
      score(score) {}

std::string BouncySumsQuestion::CurrentPrompt() const {
    return question + currentAnswer + std::string(answer.size() - currentAnswer.size(), '?');
}

std::optional<EAnswerState> BouncySumsQuestion::TryAddToAnswer(std::string_view added) {
    const std::string candidate = currentAnswer + std::string(added);
    if (!answer.starts_with(candidate)) {
        MadeMistake = true;
        return std::nullopt;
    }
    currentAnswer = candidate;
    return GetState();
}

EAnswerState BouncySumsQuestion::GetState() {
    Answered = currentAnswer == answer;
    return Answered ? EAnswerState::Correct : EAnswerState::InProgress;
}

void BouncySumsQuestion::Reset() {
    currentAnswer.clear();
    SpeedChange = ESpeedChange::None;
    Answered = MadeMistake = false;
}

}  // namespace Kelmo::BouncySums
