// A teacher sends a question or a level to the apps in which an account of theirs is logged in, to try it out.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature PreviewsFeature();

}  // namespace Backend
