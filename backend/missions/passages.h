// The passages of reading questions.
#pragma once

#include "backend/missions/questions.h"

namespace Backend {

// Of a question that has gone through MakeQuestion; null when it has none.
Json PassageOf(Visit&, const Json& question);

// The app never asks for a passage: it has to travel with its question.
void SendPassageAhead(Visit&, const QuestionMade&);

}  // namespace Backend
