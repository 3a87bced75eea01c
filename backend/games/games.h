// The runner and the climber as rewards: when they are offered, how far each child is, and what they pay.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature GamesFeature();

// Whoever lets a child run pays no more than this.
int CoinsInRunnerLevel(int level);

}  // namespace Backend
