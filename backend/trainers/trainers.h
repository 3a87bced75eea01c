// The monster feeder and bouncy sums: games that get all their questions at the start of a round, and report all
// answers at its end.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature TrainersFeature();

}  // namespace Backend
