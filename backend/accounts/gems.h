// Three gems a week, at most one a day: each is earned by answering questions.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

constexpr int answersPerGem = 20, gemsPerWeek = 3;

void RenewGems(Account&, int today);  // a new day or week may have begun since the last answer
void CountForGems(Visit&);            // the visit's account has given an answer
int DaysToNewGems(int today);         // until Monday

}  // namespace Backend
