// Parents: their families, what they are told of their children, and what they and the children may set.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ParentsFeature();

}  // namespace Backend
