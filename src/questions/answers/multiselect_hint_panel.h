// Says how many answers there are to choose, when it is more than one.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "questions/choice/choice_question_model.h"

namespace Kelmo::App::Mission {

class MultiselectHintPanel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ChoiceQuestionModel&);

private:
    Ref<Babel> babel;
    Ref<Text> leftText, middleText, rightText;
};

}  // namespace Kelmo::App::Mission
