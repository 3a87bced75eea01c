// One sum of bouncy sums, and how far the child has got with it.
#pragma once

#include "core/engine.h"
#include "engine/objects/ref.h"

namespace Kelmo::BouncySums {

enum class ESpeedChange { None, SpeedUp, SlowDown };
enum class EAnswerState { InProgress, Correct };

class BouncySumsQuestion : public RefTarget {
public:
    BouncySumsQuestion(int first, int second, int table, float score);

    std::string CurrentPrompt() const;  // "4x7=2?"
    std::string RealPrompt() const { return question + answer; }
    std::optional<EAnswerState> TryAddToAnswer(std::string_view added);  // none for a wrong digit
    EAnswerState GetState();
    void Reset();

    const std::string question, answer, table;  // "4x7=", "28", "7"
    const float score;
    std::string currentAnswer;
    bool Answered = false, MadeMistake = false;
    int BeatsTaken = 0;  // of all the times that it has been asked
    ESpeedChange SpeedChange = ESpeedChange::None;
};

}  // namespace Kelmo::BouncySums
