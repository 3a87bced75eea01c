#include "questions/dictation/dictation_model.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpellingRule, json<&T::name, &T::description, &T::audio_url>())
DESCRIBE(DictationAnswerModel, extends<AnswerLite>(), json<&T::violated_spelling_rule>())
DESCRIBE(DictactionQuestionModel, extends<QuestionLite>(),
    json<&T::answers, &T::phonemes, &T::can_display_on_screen_keyboard, &T::dictavo_provider>(),
    tells<&T::ProvideSpec>())

bool DictactionQuestionModel::HasKlankboard() const {
    const bool isKnown = dictavo_provider == "rid" || dictavo_provider == "zidk";
    return can_display_on_screen_keyboard && isKnown && !phonemes.empty();
}

}  // namespace Kelmo::App::Mission
