// The worlds of one child. All that has to be remembered is where it has placed areas, and which it has completed.
#pragma once

#include "backend/server/visit.h"

namespace Backend::Junior {

Reply Start(Visit&);
Reply World(Visit&);
Reply Reactions(Visit&);
Reply UnlockArea(Visit&);
Reply CompleteArea(Visit&);

}  // namespace Backend::Junior
