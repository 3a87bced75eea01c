// For developers, and only on a server that is started for them: it plays the test server of the component tests, and
// keeps the two lists of the app's debug window.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature DevelopmentFeature();

}  // namespace Backend
