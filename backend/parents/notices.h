// What parents are told while their app is open, unless they have switched it off.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

void TellParentOfGoal(Visit&);  // that the visit's account has reached its goal of the week
void TellParentOfWeek(Visit&);  // once a week, that last week's report is there, and what is new

}  // namespace Backend
