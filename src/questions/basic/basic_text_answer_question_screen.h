// Questions that are answered in words: by picking several, by picking one from a list, or by typing.
#pragma once

#include "core/builders/laizy_component.h"
#include "net/metrics/metric_manager.h"
#include "questions/answers/choice_question_panel.h"
#include "questions/answers/multiselect_hint_panel.h"
#include "questions/basic/question_area.h"
#include "questions/display/typed_answer_card.h"
#include "questions/open/open_answer_panel.h"

namespace Kelmo::App::Mission {

class BasicTextAnswerQuestionScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<BasicMultiTextAnswerQuestionModel>&);
    void ApplyModel(const Ref<BasicTextAnswerOldQuestionModel>&);
    void ApplyModel(const Ref<BasicTextAnswerQuestionOpenModel>&);
    void OnUpdateScroller(const Ref<Node>& target) { area->ScrollTo(target, 0.1f, 0.5f); }
    void OnAnswered();
    void ExitQuiz();

private:
    void AfterAwake() override;
    void ShowHeader(bool);
    void OnVideoEnded();
    void Show(const Ref<QuestionLite>&);
    void ShowChoice(const Ref<QuestionLite>&, const Ref<ChoiceQuestionModel>&);

    Ref<IMetricManager> metricManager;
    Ref<ChoiceQuestionModelBuilder> choiceModelBuilder;
    Ref<OpenQuestionModelBuilder> openModelBuilder;
    Ref<MissionContextChannel> missionContextChannel;
    LaizyComponent videoPlayer;
    Ref<QuestionArea> area;
    Ref<Node> exit;  // while there is no header
    Ref<MultiselectHintPanel> multiSelectHintPanel;  // these two where answers are picked
    Ref<ChoiceQuestionPanel> textAnswers;
    Ref<OpenAnswerPanel> openQuestionAnswerPanel;  // and these where they are typed
    Ref<TypedAnswerCard> card;
};

}  // namespace Kelmo::App::Mission
