// The pages below the home screen.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Subjects(Visit&);
Reply FeaturedTrainers(Visit&);
Reply SubjectPage(Visit&);
Reply CategoryPage(Visit&);
Reply MissionPage(Visit&);
Reply LevelPage(Visit&);

}  // namespace Backend
