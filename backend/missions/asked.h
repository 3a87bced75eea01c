// What children were asked lately, so that cards and battles ask them something else.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

void NoteAsked(Visit&, int account, const QuestionRef&);
void NoteAnswered(Visit&, const QuestionRef&, bool isRight);  // by the visit's account

// The one in which the visit's account has made most mistakes; null when there are hardly any. A mistake is forgotten
// when its question was answered rightly twice.
const Mission* HardestMission(Visit&);

// When the visit's account was last asked something of each mission: later ones have higher numbers.
std::map<const Mission*, int> LastPlayed(Visit&);

// So many of the pool, by chance: those that none of the accounts has been asked, and then those whose turn is longest
// ago.
std::vector<QuestionRef> PickQuestions(Visit&, std::vector<QuestionRef> pool, std::size_t count,
                                       const std::vector<int>& accounts);

}  // namespace Backend
