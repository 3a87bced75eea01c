// The ways in: the login page, and the tokens that the app asks for.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature LoginFeature();

}  // namespace Backend
