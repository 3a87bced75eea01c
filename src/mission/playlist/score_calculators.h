// What an answer is worth, by rules that come with the mission.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo::App::Mission {

class FixedCalculator : public Object {
    DESCRIBED
public:
    int Calc(bool isCorrect) const { return isCorrect ? correct_score : incorrect_score; }

    int incorrect_score = 0, correct_score = 0;
};

class GoalBasedCalculator : public FixedCalculator {
    DESCRIBED
public:
    int total_score = 0;  // of a mission that has been played to its end
};

class TimeBasedCalculator : public Object {
    DESCRIBED
public:
    // The faster the better. The times are in the same unit; without a limit the time does not matter.
    int Calc(bool isCorrect, int answerTime, int maxAnswerTime) const;

    int min_score = 0, max_score = 0;
};

}  // namespace Kelmo::App::Mission
