// The first thing that a parent sees.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply ParentHome(Visit&);

}  // namespace Backend
