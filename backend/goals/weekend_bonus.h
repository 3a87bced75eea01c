// Coins for answering enough questions on Saturday and Sunday.
#pragma once

#include "backend/diary/diary.h"
#include "backend/home/home.h"
#include "backend/server/visit.h"

namespace Backend {

Json WeekendBonusNode(Visit&);
bool HasBonusToCollect(Visit&);
Reply CollectWeekendBonus(Visit&);
void CountForWeekend(Visit&, const Practice&);
void PayForgottenBonuses(Visit&, const HomeComing&);

}  // namespace Backend
