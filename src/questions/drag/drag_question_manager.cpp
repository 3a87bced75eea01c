#include "questions/drag/drag_question_manager.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionManager,
    inject<&T::modelBuilder>(),
    property<&T::dragLayer, &T::feedbackManager, &T::missionContextChannel, &T::page, &T::question, &T::mascot>(),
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

// Not before all have settled: while the page is laid out, nobody knows yet how much room the others need.
void DragnDropQuestionManager::OnUpdate(float) {
    if (!std::exchange(isResized, false)) return;
    mascot->ClaimRoom();
    SetCardsDimensions();
}

// All in one row, up to five, and low enough for both rows to be in sight.
void DragnDropQuestionManager::SetCardsDimensions() {
    constexpr float largest = 500, smallest = 190;
    if (dragItems.empty()) return;
    const float n = static_cast<float>(std::clamp<std::size_t>(std::max(dropItems.size(), dragItems.size()), 1, 5));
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
    return page->Parent()->rect.Size().y - page->MinimumLength(&Vec2::y);
}

void DragnDropQuestionManager::SetCardSize(float size, float spacing) {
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
