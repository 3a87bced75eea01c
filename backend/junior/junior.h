// The server of the edition for younger children, all below /junior.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature JuniorFeature();

}  // namespace Backend
