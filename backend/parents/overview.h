// What children have played: in a line for the parent's home, and as a page for the browser.
#pragma once

#include "backend/missions/missions.h"

namespace Backend {

void CountActivity(Visit&, const AnswerCounted&);
int DaysPlayed(Visit&, const Account& child);
std::string ReportOfTheWeek(Visit&, const Account& child);

// A child's page shows its subjects, a parent's its children. The browser has no token, so the address holds a key,
// which opens this page and nothing else.
std::string OverviewUrl(Visit&, const Account&);
Reply OverviewPage(Visit&);

}  // namespace Backend
