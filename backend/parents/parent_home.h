// The first thing that a parent sees.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply ParentHome(Visit&);

// That the question for a rating was "seen", "answered" or "declined". The rating itself is not kept.
Reply NoteRatingQuestion(Visit&);

}  // namespace Backend
