// How a child gets on, told to its parents: in a line for their home, and at length for the page in the browser.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

int DaysPlayed(Visit&, const Account& child);
std::string ReportOfTheWeek(Visit&, const Account& child);

std::string ReportOn(Visit&, const Account& child);         // HTML: numbers, what goes well and what is hard, subjects
std::string ReportOnChildren(Visit&, const Account& parent);  // HTML: a row for each, which leads to its own page

}  // namespace Backend
