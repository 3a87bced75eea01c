// What a guest is shown first, and two pages for its parents: the steps of content/LANGUAGE/demo.json.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature DemoFeature();

}  // namespace Backend
