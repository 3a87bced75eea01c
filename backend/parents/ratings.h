// When users are asked what they think of the app: a parent for a mark, a child for stars in the store.
// What they think is not kept, only when they may be asked again.
#pragma once

#include "backend/missions/missions.h"

namespace Backend {

void AskParentForRating(Visit&, Json& home, const std::vector<Account>& children);
Reply NoteRatingQuestion(Visit&);  // that it was "seen", "answered" or "declined"

void AskChildForStars(Visit&, const LevelStarted&);  // the app does so when the level is over
Reply NoteStoreReview(Visit&);

}  // namespace Backend
