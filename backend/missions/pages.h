// The pages below the home screen.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply Subjects(Visit&);
Reply FeaturedTrainers(Visit&);
Reply SubjectPage(Visit&);
Reply CategoryPage(Visit&);
Reply GroupsPage(Visit&);
Reply GroupPage(Visit&);
Reply GroupReward(Visit&);
Reply MissionPage(Visit&);
Reply LevelPage(Visit&);

}  // namespace Backend
