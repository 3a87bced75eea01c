// Card missions: a board for each child, on which played cards make way for new ones until the boss comes.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature CardsFeature();

}  // namespace Backend
