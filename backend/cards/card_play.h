// Playing a card. Whatever comes twice is answered twice, and paid once.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

// At the address of a card.
Reply CardPage(Visit&);
Reply StartCard(Visit&);
Reply CardExitModal(Visit&);
Reply CollectCard(Visit&);  // one with coins or a monster, on which there is nothing to play
Reply SkipBoss(Visit&);

// At the address of a session.
Reply AnswerCard(Visit&);
Reply EndCardSession(Visit&);  // the time is up, or the run is over

}  // namespace Backend
