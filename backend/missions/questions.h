// From a question as the teacher wrote it to one that the app can tell, show and play.
#pragma once

#include "backend/server/visit.h"

namespace Backend {

Json MakeQuestion(Visit&, Json written, const std::string& id);

// The key by which the app knows that it may show the answers in another order each time.
inline constexpr const char* mixesAnswers = "shuffle_answers";

bool IsTrulyRight(const TextMap& answer, const Json& question, const Units&);  // whatever the child is told
bool CanBeWrong(const Json& question);  // not a film, nor a dictation, which refuses letters until the word is there
bool IsPlain(const Json& question);  // an answer to tap or to type, which nobody needs to have explained

// Event: a question is about to go out. A feature completes those of its own type.
struct QuestionMade {
    Json& question;
};

}  // namespace Backend
