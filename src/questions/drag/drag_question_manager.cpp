#include "questions/drag/drag_question_manager.h"
#include "core/wide_screen.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/tiles/card_face.h"
#include "questions/tiles/same_letters.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionManager,
    inject<&T::modelBuilder, &T::quizSessionManager>(),
    property<&T::feedbackManager, &T::missionContextChannel, &T::page, &T::question, &T::mascot>(),
    property<&T::dragManager, &T::dropManager, &T::dragGrid, &T::dropGrid, &T::tallestPicture, &T::tallestWord>(),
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

static std::size_t LongestWordIn(std::string_view text) {
    std::size_t longest = 0, letters = 0;
    while (!text.empty()) {
        letters = IsSpace(TakeCharacter(text)) ? 0 : letters + 1;
        longest = std::max(longest, letters);
    }
    return longest;
}

std::size_t DragnDropQuestionManager::LongestWord() const {
    std::size_t longest = 0;
    for (const auto& card : model->draggables) longest = std::max(longest, LongestWordIn(card->model->text));
    for (const auto& place : model->possible_droppables) longest = std::max(longest, LongestWordIn(place->model->text));
    return longest;
}

bool DragnDropQuestionManager::HasOnlyWords() const {
    return std::ranges::none_of(model->draggables, [](const auto& card) { return card->model->hasImageInfo(); });
}

// In one row, up to five. Upright, words that would be too small to read stand one below the other. Never in both ways:
// nobody could tell in which order the places are meant.
int DragnDropQuestionManager::CardsInRow(const EqualCells& cards) const {
    constexpr float smallLetter = 30, around = 72;
    const int all = std::clamp(cards.count, 1, 5);
    if (!HasOnlyWords()) return all;
    const float room = cards.ShareIn(all).x - around;
    const bool isLong = static_cast<float>(LongestWord()) * smallLetter > room;
    return isLong && !WideScreen::Is(*node) ? 1 : all;
}

// Cards and places have one size, in which both are in sight. Words have wide cards.
void DragnDropQuestionManager::SetCardsDimensions() {
    if (!model) return;
    node->LayOut();  // a new size of its own is heard of now, and not while the cards are measured
    const float enough = HasOnlyWords() ? 116 : 300;
    EqualCells cards = MeasureRoom({}, 0);
    if (const int columns = CardsInRow(cards); cards.ShareIn(columns).y < enough)
        cards = MeasureRoom({0, enough}, columns);  // for these, others give way
    const int columns = CardsInRow(cards);
    const Vec2 share = cards.ShareIn(columns);
    SetCardSize(HasOnlyWords() ? Vec2{share.x, std::min(share.y, tallestWord)} : cards.SizeIn(columns), columns);
    EvenOutWords();
}

// What all else leaves to the places and to the cards. Who has more rows gets more of it.
EqualCells DragnDropQuestionManager::MeasureRoom(Vec2 least, int columns) {
    SetCardSize(least, columns);
    node->LayOut();
    const auto around = [](const Ref<Grid>& grid) { return grid->padding.Min() + grid->padding.Max(); };
    const auto rows = [&](const Ref<Grid>& grid) { return grid->node->MinimumLength(&Vec2::y) - around(grid).y; };
    const float places = rows(dropGrid), cards = rows(dragGrid), both = places + cards;
    const float height = page->RoomFor(*dragGrid->node) - around(dragGrid).y + places;
    return {.count = static_cast<int>(std::max(model->possible_droppables.size(), model->draggables.size())),
            .room = {dropGrid->node->rect.Size().x - around(dropGrid).x,
                     height * (both > 0 ? std::max(places, cards) / both : 0.5f)},
            .gap = dropGrid->spacing,
            .tallest = tallestPicture};
}

void DragnDropQuestionManager::SetCardSize(Vec2 size, int columns) {
    for (const Ref<Grid>& grid : {dragGrid, dropGrid}) {
        grid->cell = size;
        grid->columns = columns;
    }
    for (const Ref<DragSlot>& slot : dragManager->DragSlots()) slot->GetDragItem()->node->size = size;
}

void DragnDropQuestionManager::EvenOutWords() {
    constexpr float largest = 96;
    std::vector<Ref<CardFace>> faces;
    for (const Ref<DragSlot>& slot : dragManager->DragSlots())
        faces.push_back(slot->GetDragItem()->node->GetBelow<CardFace>());
    for (const Ref<DropItem>& place : dropManager->DropItems()) faces.push_back(place->node->GetBelow<CardFace>());
    for (const Ref<CardFace>& face : faces) face->SetFontSize(largest);
    node->LayOut();
    GiveSameLetters(faces);
}

void DragnDropQuestionManager::OnDropped(const Ref<DragItem>& card) {
    Process(*card->Model(), card->DroppedModel());
    GiveFeedBack();
}

void DragnDropQuestionManager::GiveFeedBack() {
    if (isFeedbackGiven || !model->DoesAllAnswered()) return;
    isFeedbackGiven = true;
    isAnsweredCorrectly = model->IsAnsweredCorrect();
    context->Answer(isAnsweredCorrectly);
    if (quizSessionManager->NoFeedback()) return OnFeedbackFinished();
    logger->Info("----Question answered: {0}", isAnsweredCorrectly);
    feedbackManager->GiveFeedback(model);
}

void DragnDropQuestionManager::OnFeedbackFinished() {
    if (!isAnsweredCorrectly) context->ShowsSolutionIn(FeedbackManager::SPEED_FEEDBACK_MOVE);
    context->AnswerAndNext(isAnsweredCorrectly);
}

}  // namespace Kelmo::App::Mission
