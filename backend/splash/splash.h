// Splash battles: two players answer the same questions, one after the other.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature SplashBattlesFeature();

}  // namespace Backend
