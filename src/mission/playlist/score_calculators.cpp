#include "mission/playlist/score_calculators.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(FixedCalculator, json<&T::incorrect_score, &T::correct_score>())
DESCRIBE(GoalBasedCalculator, extends<FixedCalculator>(), json<&T::total_score>())
DESCRIBE(TimeBasedCalculator, json<&T::min_score, &T::max_score>())

int TimeBasedCalculator::Calc(bool isCorrect, int answerTime, int maxAnswerTime) const {
    if (!isCorrect) return 0;
    if (maxAnswerTime == 0) return max_score;
    const double left = 1.0 - double(std::min(answerTime, maxAnswerTime)) / maxAnswerTime;
    const double inHundredths = std::nearbyint(left * 100) / 100;  // as the server counts
    return min_score + int(std::nearbyint(inHundredths * (max_score - min_score)));
}

}  // namespace Kelmo::App::Mission
