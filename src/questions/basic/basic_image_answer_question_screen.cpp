#include "questions/basic/basic_image_answer_question_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(BasicImageAnswerQuestionScreen,
    inject<&T::choiceModelBuilder>(),
    property<&T::missionContextChannel, &T::area>(),
    child<&T::multiSelectHintPanel>(),
    child<&T::imageAnswer>(),
    child<&T::imageAnswerWithoutAudio>(),
    applies<static_cast<void (T::*)(const Ref<BasicImageAnswerQuestionModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<BasicImageAnswerMultiQuestionModel>&)>(&T::ApplyModel)>())

void BasicImageAnswerQuestionScreen::ApplyModel(const Ref<BasicImageAnswerQuestionModel>& model) {
    Show(model, choiceModelBuilder->Build(*model), model->IsMultiSelect);
}

void BasicImageAnswerQuestionScreen::ApplyModel(const Ref<BasicImageAnswerMultiQuestionModel>& model) {
    Show(model, choiceModelBuilder->Build(*model), model->IsMultiSelect);
}

void BasicImageAnswerQuestionScreen::Show(const Ref<QuestionLite>& question, const Ref<ChoiceQuestionModel>& choice,
                                          bool isMultiSelect) {
    area->Show(question);
    imageAnswer->node->SetActive(choice->answersHaveAudio);
    imageAnswerWithoutAudio->node->SetActive(!choice->answersHaveAudio);
    multiSelectHintPanel->node->SetActive(isMultiSelect);
    if (isMultiSelect) multiSelectHintPanel->ApplyModel(*choice);
    const Ref<ChoiceQuestionPanel> answers = choice->answersHaveAudio ? imageAnswer : imageAnswerWithoutAudio;
    answers->ApplyModel(choice, missionContextChannel->CurrentContext);
    area->ShowAnswers(answers->GetScrollTargetRect(), 0.25f);
}

}  // namespace Kelmo::App::Mission
