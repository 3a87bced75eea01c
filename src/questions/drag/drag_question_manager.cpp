#include "questions/drag/drag_question_manager.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::dragLayer, &T::feedbackManager, &T::missionContextChannel, &T::question, &T::mascot>(),
    property<&T::dragListBuilder, &T::dropListBuilder, &T::dragGrid, &T::dropGrid>(),
    applies<&T::ApplyModel>(),
    on<&T::OnDropped>(DragnDropSignals::DRAGGABLEDROPPED),
    on<&T::OnFeedbackFinished>(DragnDropSignals::cmd_Feedback_Finished))

void DragnDropQuestionManager::ApplyModel(const Ref<DragnDropQuestionModel>& applied) {
    feedbackManager->Stop();
    context = missionContextChannel->CurrentContext;
    model = modelBuilder->Build(applied);
    isFeedbackGiven = isAnsweredCorrectly = false;
    question->ApplyModel(*model->question_text);
    mascot->Think();
    BuildPlaces();
    BuildCards();
    SetCardsDimensions();
}

void DragnDropQuestionManager::BuildPlaces() {
    dropListBuilder->RemoveAll();
    dropItems.clear();
    for (const Ref<DropItemModel>& drop : model->possible_droppables) {
        dropItems.push_back(dropListBuilder->Resolve<DropItem>());
        dropItems.back()->ApplyModel(drop);
    }
}

void DragnDropQuestionManager::BuildCards() {
    constexpr float appearDelay = 0.05f;
    for (const Ref<Node>& left : dragLayer->Children()) left->Destroy();
    dragListBuilder->RemoveAll();
    dragItems.clear();
    for (const Ref<DragItemModel>& drag : model->draggables) {
        dragItems.push_back(dragListBuilder->Resolve<Picture>()->node->GetBelow<DragItem>());
        dragItems.back()->Init(drag, dragLayer);
        dragItems.back()->Appear(appearDelay * static_cast<float>(dragItems.size()));
    }
}

// All in one row, up to five, and low enough for both rows to be in sight.
void DragnDropQuestionManager::SetCardsDimensions() {
    constexpr float largest = 500, besideRows = 116, aboveAndBelowRows = 760;
    const float n = static_cast<float>(std::clamp<std::size_t>(std::max(dropItems.size(), dragItems.size()), 1, 5));
    const float spacing = 60 - 10 * n;
    const Vec2 screen = node->RealSize();
    const float wide = (screen.x - besideRows - spacing * (n - 1)) / n;
    const float size = std::min({screen.x / n - 2 * spacing, wide, (screen.y - aboveAndBelowRows) / 2, largest});
    for (const Ref<Grid>& grid : {dragGrid, dropGrid}) {
        grid->cell = {size, size};
        grid->spacing = {spacing, spacing};
    }
    for (const Ref<DragItem>& card : dragItems) card->SetSize(size);
}

void DragnDropQuestionManager::OnDropped(const Ref<DragItem>& card) {
    if (card->Dropped()) model->Process(*card->Model(), *card->Dropped()->Model());
    GiveFeedBack();
}

void DragnDropQuestionManager::GiveFeedBack() {
    if (isFeedbackGiven || !model->DoesAllAnswered()) return;
    isFeedbackGiven = true;
    isAnsweredCorrectly = model->IsAnsweredCorrect();
    isAnsweredCorrectly ? mascot->Cheer() : mascot->Comfort();
    feedbackManager->GiveFeedback(model, dragItems, dropItems);
}

void DragnDropQuestionManager::OnFeedbackFinished() { context->AnswerAndNext(isAnsweredCorrectly); }

}  // namespace Kelmo::App::Mission
