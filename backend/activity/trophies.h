// The trophies of content/LANGUAGE/trophies.json: won by what a child has done, and paid when it collects them.
#pragma once

#include "backend/inbox/inbox.h"
#include "backend/server/visit.h"

namespace Backend {

void AwardTrophies(Visit&, int account, bool isPushed = true);  // those that it has earned by now
Json SendRecentTrophies(Visit&);                                // returns the link to them
void AddTrophy(Visit&, const MessageShown&);

Reply Cabinet(Visit&);
Reply RecentTrophies(Visit&);
Reply CollectTrophy(Visit&);

}  // namespace Backend
