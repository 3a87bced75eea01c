// A round of a game: its questions go out together, and its answers come in together, once.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply StartRound(Visit&);
Reply ReportRound(Visit&);

}  // namespace Backend
