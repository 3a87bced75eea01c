// The friends tab: its groups of children, the search, and what a child can do about another one.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature FriendsFeature();

}  // namespace Backend
