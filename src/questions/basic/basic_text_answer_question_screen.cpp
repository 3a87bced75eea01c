#include "questions/basic/basic_text_answer_question_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(BasicTextAnswerQuestionScreen,
    inject<&T::choiceModelBuilder, &T::openModelBuilder>(),
    property<&T::missionContextChannel, &T::area>(),
    child<&T::multiSelectHintPanel>(),
    child<&T::textAnswers>(),
    child<&T::openQuestionAnswerPanel>(),
    applies<static_cast<void (T::*)(const Ref<BasicMultiTextAnswerQuestionModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<BasicTextAnswerOldQuestionModel>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<BasicTextAnswerQuestionOpenModel>&)>(&T::ApplyModel)>(),
    on<&T::OnUpdateScroller>(SignalsOpenQuestion::cmd_Update_Scroller_Target))

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicMultiTextAnswerQuestionModel>& model) {
    ShowChoice(model, choiceModelBuilder->Build(*model));
}

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicTextAnswerOldQuestionModel>& model) {
    ShowChoice(model, choiceModelBuilder->Build(*model));
}

void BasicTextAnswerQuestionScreen::ShowChoice(const Ref<QuestionLite>& question, const Ref<ChoiceQuestionModel>& choice) {
    openQuestionAnswerPanel->node->SetActive(false);
    textAnswers->node->SetActive(true);
    area->Show(question);
    textAnswers->ApplyModel(choice, missionContextChannel->CurrentContext);
    multiSelectHintPanel->node->SetActive(false);
    if (question->question_type.find("multi") != std::string::npos) multiSelectHintPanel->ApplyModel(*choice);
    area->ScrollTo(textAnswers->GetScrollTargetRect(), 0.5f);
}

void BasicTextAnswerQuestionScreen::ApplyModel(const Ref<BasicTextAnswerQuestionOpenModel>& model) {
    textAnswers->node->SetActive(false);
    multiSelectHintPanel->node->SetActive(false);
    openQuestionAnswerPanel->node->SetActive(true);
    area->Show(model);
    openQuestionAnswerPanel->ApplyModel(openModelBuilder->Build(*model), missionContextChannel->CurrentContext);
    area->ScrollTo(openQuestionAnswerPanel->GetScrollTargetRect(), 0.5f);
}

}  // namespace Kelmo::App::Mission
