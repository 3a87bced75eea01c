// Live battles: rooms in which children and robots answer the same questions at the same time.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature LiveBattlesFeature();

}  // namespace Backend
