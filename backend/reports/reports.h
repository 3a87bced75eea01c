// What the app tells about itself.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ReportsFeature();

}  // namespace Backend
