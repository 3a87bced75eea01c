// Which types of questions still have to be explained to a child.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature OnboardingFeature();

}  // namespace Backend
