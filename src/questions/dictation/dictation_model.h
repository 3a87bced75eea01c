// A word to write from hearing.
#pragma once

#include "questions/choice/question_models.h"

namespace Kelmo::App::Mission {

class SpellingRule : public Object {
    DESCRIBED
public:
    std::string name, description, audio_url;
};

class DictationAnswerModel : public AnswerLite {
    DESCRIBED
public:
    Ref<SpellingRule> violated_spelling_rule;
};

class DictactionQuestionModel : public QuestionLite, public RouteType<"dictation_standard"> {
    DESCRIBED
public:
    bool HasKlankboard() const;  // a board with a key for each sound

    // The word, and after it known mistakes: as far as they are written, or with "^" at the end when that is too early.
    std::vector<Ref<DictationAnswerModel>> answers;
    std::vector<std::string> phonemes;
    bool can_display_on_screen_keyboard = false;
    std::string dictavo_provider;
};

}  // namespace Kelmo::App::Mission
