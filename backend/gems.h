// Three gems a week, at most one a day: each is earned by answering questions.
#pragma once

#include "backend/store.h"

namespace Backend {

constexpr int answersPerGem = 20, gemsPerWeek = 3;

int Today();  // days since 1970

void RenewGems(Account&, int today);  // a new day or week may have begun since the last answer
void CountForGems(Account&);          // an answer was given
int DaysToNewGems(int today);         // until Monday

}  // namespace Backend
