// Playing a level: the questions go out, the answers come in one by one.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Reply StartLevel(Visit&);
Reply PreviewLevel(Visit&);  // starts it, too, with everything where its author put it
Reply AnswerQuestion(Visit&);
Reply Instructions(Visit&);
Reply QuizExitModal(Visit&);
Json QuizExitNode(Visit&, std::string_view consequence);  // whether to stop; the second text is one of the school's

}  // namespace Backend
