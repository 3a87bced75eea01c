// The language programme, for children who have nothing else: a first test, and after it one subject as their home.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature LexoraFeature();

}  // namespace Backend
