// Boards and cards as the app reads them.
#pragma once

#include "backend/cards/board.h"

namespace Backend {

// `dealt` is the number of a card that is new to the app, which then shows how it takes the place of another.
Json BoardNode(Visit&, const Board&, int dealt = 0);
Json CardNode(Visit&, const Deck&, const DealtCard&);
Json StepsOf(Visit&, const Deck&, const char* key);  // what the guide says

Json OfferBoard(Visit&, const Deck&);  // a link to it; the board itself is sent ahead
void SendCardsAhead(Visit&, const Board&);
// After a card, the app asks for nothing: all that has changed has to come with the reply.
void SendOutcomeAhead(Visit&, const Board&, const DealtCard& finished);

}  // namespace Backend
