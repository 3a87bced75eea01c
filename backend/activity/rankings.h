// Who has earned the most experience this week, in one subject or in all.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Json SendRankingAroundChild(Visit&);  // returns the link to it

Reply Leaderboard(Visit&);  // of "all", or of a subject
Reply RankingList(Visit&);  // of that, and "close", "friends" or "top"

}  // namespace Backend
