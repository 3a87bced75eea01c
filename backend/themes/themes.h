// The themed home: rows of missions from content/LANGUAGE/home.json, below a row for the goal of the week.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature ThemesFeature();

}  // namespace Backend
