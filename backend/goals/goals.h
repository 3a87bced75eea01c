// What a child plays towards: the goal of the week and the weekend bonus. Their rules are in home.json.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature GoalsFeature();

}  // namespace Backend
