// Judges spoken answers. A recording is kept only for as long as that takes.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ListeningFeature();

}  // namespace Backend
