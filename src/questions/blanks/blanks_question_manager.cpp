#include "questions/blanks/blanks_question_manager.h"
#include "engine/scene/setting.h"
#include "questions/blanks/blanks_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::missionContextChannel, &T::area, &T::smoothScroller, &T::feedbackManager>(),
    property<&T::dropItemsManager, &T::dragItemsManager, &T::lines, &T::onboarding>(),
    applies<&T::ApplyModel>(),
    on<&T::OnDropped>(DragnDropSignals::DRAGGABLEDROPPED),
    on<&T::GiveFeedBack>(SignalsFillInTheBlanks::cmd_Answer_Click),
    on<&T::OnFeedbackFinished>(SignalsFillInTheBlanks::cmd_Feedback_Finished))

void FillInBlanksQuestionManager::AfterAwake() {
    dragItemsManager->onItemsAppeared.Add(*this, [this] { CheckScrollability(); });
}

void FillInBlanksQuestionManager::ApplyModel(const Ref<FillInBlanksModel>& data) {
    feedbackManager->Stop();
    model = modelBuilder->Build(data);
    model->Init();
    context = missionContextChannel->CurrentContext;
    if (!context) logger->Debug("CurrentContext is not set");
    isAnsweredCorrectly = isFeedbackGiven = false;
    onboarding->ApplyModel(model->onboarding_type);
    smoothScroller->scrollRect->SetEnabled(true);
    area->Show(*model->question_text, *model->question_image);
    ShowItems();
    area->ShowAnswers(*dragItemsManager->node, 0.25f);
}

void FillInBlanksQuestionManager::ShowItems() {
    node->LayOut();  // lines need their width
    dragItemsManager->ApplyModel(model->draggables);
    dragItemsManager->SetDragSlotsDimensions();
    dragItemsManager->ApplyModelWithResizedDimensions(model->draggables, false, true);
    dragItemsManager->SetCheckable(model->DoesAllAnswered());
    const Vec2 largest = dragItemsManager->GetMaxWidthAndHeight();
    dropItemsManager->widestChip = largest.x;
    dropItemsManager->ApplyModelWithResizedDimensions(model->possible_droppables, DropItem::INITIAL_DIM.x, largest.y);
    lines->Fit();
}

void FillInBlanksQuestionManager::OnDropped(const Ref<DragItem>& chip) {
    if (const Ref<DropItemModel> gap = chip->DroppedModel())
        logger->Debug("Processing dragging and dropping for {0} on slot that should accept {1}",
                      chip->Model()->model->text, gap->correct_answer);
    Process(*chip->Model(), chip->DroppedModel());
    dropItemsManager->LayOutAgain();
    dragItemsManager->SetCheckable(model->DoesAllAnswered() && !isFeedbackGiven);
    CheckScrollability();
}

void FillInBlanksQuestionManager::GiveFeedBack() {
    if (isFeedbackGiven || !model->DoesAllAnswered()) return;
    isFeedbackGiven = true;
    isAnsweredCorrectly = model->IsAnsweredCorrect();
    logger->Debug("----Question answered: {0}", isAnsweredCorrectly);
    dragItemsManager->SetCheckable(false);
    if (context) context->Answer(isAnsweredCorrectly);
    feedbackManager->GiveFeedback(model);
}

void FillInBlanksQuestionManager::OnFeedbackFinished() {
    if (!context) return;
    if (!isAnsweredCorrectly) context->ShowsSolutionIn(0, MissionContext::byReading);
    context->AnswerAndNext(isAnsweredCorrectly);
}

// Another screen has covered the correction, which ended it.
void FillInBlanksQuestionManager::OnEnabled() {
    ExecuteInNextFrame([this] {
        if (isFeedbackGiven) OnFeedbackFinished();
    });
}

}  // namespace Kelmo::App::Mission
