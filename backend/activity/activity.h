// The activity tab: trophies and rankings.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ActivityFeature();

}  // namespace Backend
