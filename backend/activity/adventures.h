// Groups of missions that pay whoever has finished all of them.
#pragma once

#include "backend/missions/missions.h"
#include "backend/server/visit.h"

namespace Backend {

void RewardAdventure(Visit&, const LevelFinished&);

}  // namespace Backend
