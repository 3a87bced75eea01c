#include "questions/drag/drag_question_manager.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::feedbackManager, &T::missionContextChannel, &T::page, &T::question, &T::mascot>(),
    property<&T::dragManager, &T::dropManager, &T::dragGrid, &T::dropGrid>(),
    applies<&T::ApplyModel>(),
    on<&T::OnDropped>(DragnDropSignals::DRAGGABLEDROPPED),
    on<&T::OnFeedbackFinished>(DragnDropSignals::cmd_Feedback_Finished))

void DragnDropQuestionManager::ApplyModel(const Ref<DragnDropQuestionModel>& applied) {
    feedbackManager->Stop();
    context = missionContextChannel->CurrentContext;
    model = modelBuilder->Build(applied);
    model->Init();
    isFeedbackGiven = isAnsweredCorrectly = false;
    question->ApplyModel(*model->question_text);
    mascot->Think();
    dragManager->ApplyModel(model->draggables);
    dropManager->ApplyModel(model->possible_droppables);
    SetCardsDimensions();
}

// A correction ends when another screen covers it.
void DragnDropQuestionManager::OnEnabled() {
    ExecuteInNextFrame([this] {
        if (isFeedbackGiven) OnFeedbackFinished();
    });
}

// Not before all have settled: while the page is laid out, nobody knows yet how much room the others need.
void DragnDropQuestionManager::OnUpdate(float) {
    if (!std::exchange(isResized, false)) return;
    mascot->ClaimRoom();
    SetCardsDimensions();
}

// All in one row, up to five, and low enough for both rows to be in sight.
void DragnDropQuestionManager::SetCardsDimensions() {
    constexpr float largest = 500, smallest = 190;
    if (!model) return;
    const std::size_t most = std::max(model->possible_droppables.size(), model->draggables.size());
    const float n = static_cast<float>(std::clamp<std::size_t>(most, 1, 5));
    const float spacing = 60 - 10 * n;
    SetCardSize(0, spacing);  // to see what room all else needs
    float high = RoomForRows() / 2;
    const float row = dropGrid->node->rect.Size().x - dropGrid->padding.left - dropGrid->padding.right;
    const float wide = (row - spacing * (n - 1)) / n;
    if (high < std::min(wide, smallest)) {
        mascot->GiveUpRoom();
        high = RoomForRows() / 2;
    }
    SetCardSize(std::min({wide, high, largest}), spacing);
}

float DragnDropQuestionManager::RoomForRows() const {
    node->LayOut();
    const Node& cards = *dragGrid->node;
    return page->RoomFor(cards) - cards.MinimumLength(&Vec2::y);
}

void DragnDropQuestionManager::SetCardSize(float size, float spacing) {
    for (const Ref<Grid>& grid : {dragGrid, dropGrid}) {
        grid->cell = {size, size};
        grid->spacing = {spacing, spacing};
    }
    for (const Ref<DragSlot>& slot : dragManager->DragSlots()) slot->GetDragItem()->node->size = {size, size};
}

void DragnDropQuestionManager::OnDropped(const Ref<DragItem>& card) {
    Process(*card->Model(), card->DroppedModel());
    GiveFeedBack();
}

void DragnDropQuestionManager::GiveFeedBack() {
    if (isFeedbackGiven || !model->DoesAllAnswered()) return;
    isFeedbackGiven = true;
    isAnsweredCorrectly = model->IsAnsweredCorrect();
    isAnsweredCorrectly ? mascot->Cheer() : mascot->Comfort();
    logger->Info("----Question answered: {0}", isAnsweredCorrectly);
    feedbackManager->GiveFeedback(model);
}

void DragnDropQuestionManager::OnFeedbackFinished() { context->AnswerAndNext(isAnsweredCorrectly); }

}  // namespace Kelmo::App::Mission
