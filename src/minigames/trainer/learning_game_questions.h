// The questions of a game that asks them by itself, as the server sends them at the start of a round.
#pragma once

#include "core/engine.h"
#include "engine/objects/object.h"

namespace Kelmo {

class IModelizer;

class LearningGameAnswer : public Object {
    DESCRIBED
public:
    std::string answer;
};

class LearningGameQuestion : public Object {
    DESCRIBED
public:
    std::vector<Ref<LearningGameAnswer>> answers;
    std::string question, id;
};

// Each answer with the questions that have it, in the order in which the answers first appear.
using QuestionsByAnswer = std::vector<std::pair<std::string, std::vector<Ref<LearningGameQuestion>>>>;

class LearningGameQuestionModel : public Object {
    DESCRIBED
public:
    static Ref<LearningGameQuestionModel> Of(const std::string& session, IModelizer&);  // from its JSON text

    void SetWords(QuestionsByAnswer& words) const;

    std::vector<Ref<LearningGameQuestion>> questions;
};

}  // namespace Kelmo
