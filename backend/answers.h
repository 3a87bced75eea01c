// Everything that can be asked; service.cpp says under which address.
#pragma once

#include "backend/visit.h"

namespace Backend {

// files.cpp
Reply Picture(Visit&);

// accounts.cpp
Reply Token(Visit&);
Reply Init(Visit&);
Reply Me(Visit&);
Reply ExtraFeatures(Visit&);

// home.cpp
Reply Home(Visit&);
Reply Library(Visit&);
Reply Tabs(Visit&);
Reply Subjects(Visit&);
Reply FeaturedTrainers(Visit&);
Reply SubjectPage(Visit&);
Reply CategoryPage(Visit&);
Reply MissionPage(Visit&);
Reply PlayerData(Visit&);
Reply Messages(Visit&);

}  // namespace Backend
