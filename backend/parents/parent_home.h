// The first thing that a parent sees.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply ParentHome(Visit&);

// Event: a child is being put on its parent's home. Features complete what is said of it.
struct ChildListed {
    const Account& child;
    Json& entry;
};

}  // namespace Backend
