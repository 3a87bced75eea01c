// Questions that are answered by picking one picture or several.
#pragma once

#include "questions/answers/choice_question_panel.h"
#include "questions/answers/multiselect_hint_panel.h"
#include "questions/basic/question_area.h"

namespace Kelmo::App::Mission {

class BasicImageAnswerQuestionScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<BasicImageAnswerQuestionModel>&);
    void ApplyModel(const Ref<BasicImageAnswerMultiQuestionModel>&);

private:
    void Show(const Ref<QuestionLite>&, const Ref<ChoiceQuestionModel>&, bool isMultiSelect);

    Ref<ChoiceQuestionModelBuilder> choiceModelBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<QuestionArea> area;
    Ref<MultiselectHintPanel> multiSelectHintPanel;
    Ref<ChoiceQuestionPanel> imageAnswer, imageAnswerWithoutAudio;
};

}  // namespace Kelmo::App::Mission
