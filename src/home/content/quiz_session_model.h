// How far a child is in the quiz that it plays.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo::App::Mission {

// The gem of this week, which every answer brings a little nearer.
class WeeklyGemStateModel : public Object {
    DESCRIBED
public:
    int current_gem_progress = 0, total_gem_progress = 0;  // when the quiz began
    int progressDelta = 0;                                 // since then
    int gemIndex = 0;
    int days_left_to_earn_new_gems = 0;
};

class QuizSessionModel : public Object {
    DESCRIBED
public:
    int correct_count = 0, incorrect_count = 0;
    int points = 0;
    int coins = 0;
    int coins_sqp = 0;  // of this quiz alone
    float percent_completed_ratio = 0;
    bool ended = false;
    Ref<WeeklyGemStateModel> weeklyGemState;  // null for children without gems
};

}  // namespace Kelmo::App::Mission
