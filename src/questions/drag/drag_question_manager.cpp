#include "questions/drag/drag_question_manager.h"
#include "core/wide_screen.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/tiles/card_face.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragnDropQuestionManager,
    inject<&T::modelBuilder, &T::quizSessionManager>(),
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

bool DragnDropQuestionManager::HasFourPictures() const {
    return model->draggables.size() == 4 &&
           std::ranges::all_of(model->draggables, [](const auto& card) { return card->model->hasImageInfo(); });
}

// All in one row, up to five; but two where an upright screen has no room for four pictures, or where a word would be
// too small to read.
int DragnDropQuestionManager::CardsInRow() const {
    constexpr float smallLetter = 26, around = 96;
    const std::size_t most = std::max(model->possible_droppables.size(), model->draggables.size());
    const int all = static_cast<int>(std::clamp<std::size_t>(most, 1, 5));
    const float room = dropGrid->node->rect.Size().x / static_cast<float>(all) - around;
    const bool isLong = HasOnlyWords() && static_cast<float>(LongestWord()) * smallLetter > room;
    return (isLong || HasFourPictures()) && !WideScreen::Is(*node) ? std::min(all, 2) : all;
}

// On a phone on its side, the cards need the height. On wide tablets they lie on a tray as large as that of the places.
void DragnDropQuestionManager::SetMargins() {
    constexpr Edges pool{22, 24, 22, 24}, places{22, 48, 22, 48}, onTray{36, 41, 36, 41};
    const bool isTablet = WideScreen::IsTablet(*node), isLow = WideScreen::Is(*node) && !isTablet;
    dragGrid->padding = isTablet ? onTray : pool;
    dropGrid->padding = isTablet ? onTray : isLow ? pool : places;
}

// They are low enough for both rows to be in sight. Words may have wide cards.
void DragnDropQuestionManager::SetCardsDimensions() {
    constexpr float largest = 500, smallest = 190, heightOfWords = 300, heightOnTray = 225, gapOnTray = 28;
    if (!model) return;
    SetMargins();
    node->LayOut();
    const bool isTablet = WideScreen::IsTablet(*node);
    const int inRow = CardsInRow();
    const float n = static_cast<float>(inRow);
    const std::size_t most = std::max(model->possible_droppables.size(), model->draggables.size());
    const float rows = std::ceil(static_cast<float>(most) / n);
    const float spacing = isTablet ? gapOnTray : 60 - 10 * n;
    for (const Ref<Grid>& grid : {dragGrid, dropGrid}) grid->columns = rows > 1 ? inRow : 0;
    SetCardSize({}, spacing);  // to see what room all else needs
    const auto highest = [&] { return (RoomForRows() / 2 - spacing * (rows - 1)) / rows; };
    float high = highest();
    const float row = dropGrid->node->rect.Size().x - dropGrid->padding.left - dropGrid->padding.right;
    const float wide = (row - spacing * (n - 1)) / n;
    if (high < std::min(wide, HasFourPictures() ? largest : smallest)) {
        mascot->GiveUpRoom();
        high = highest();
    }
    const float square = std::min({wide, high, isTablet ? heightOnTray : largest});
    const bool areWide = HasOnlyWords() && (rows > 1 || WideScreen::Is(*node));
    const float heightLimit = isTablet ? heightOnTray : heightOfWords;
    SetCardSize(areWide ? Vec2{wide, std::min(high, heightLimit)} : Vec2{square, square}, spacing);
    EvenOutWords();
}

void DragnDropQuestionManager::EvenOutWords() {
    constexpr float largest = 96, besideWords = 32;
    std::vector<Ref<CardFace>> faces;
    for (const Ref<DragSlot>& slot : dragManager->DragSlots())
        if (const Ref<CardFace> face = slot->GetDragItem()->node->GetBelow<CardFace>()) faces.push_back(face);
    for (const Ref<CardFace>& face : dropGrid->node->GetAllBelow<CardFace>()) faces.push_back(face);
    for (const Ref<CardFace>& face : faces) {
        face->SetFontSize(largest);
        face->KeepFree(besideWords);
    }
    node->LayOut();
    CardFace::GiveSameFontSize(faces);
}

float DragnDropQuestionManager::RoomForRows() const {
    node->LayOut();
    const Node& cards = *dragGrid->node;
    return page->RoomFor(cards) - cards.MinimumLength(&Vec2::y);
}

void DragnDropQuestionManager::SetCardSize(Vec2 size, float spacing) {
    for (const Ref<Grid>& grid : {dragGrid, dropGrid}) {
        grid->cell = size;
        grid->spacing = {spacing, spacing};
    }
    for (const Ref<DragSlot>& slot : dragManager->DragSlots()) slot->GetDragItem()->node->size = size;
}

void DragnDropQuestionManager::OnDropped(const Ref<DragItem>& card) {
    Process(*card->Model(), card->DroppedModel());
    GiveFeedBack();
}

void DragnDropQuestionManager::GiveFeedBack() {
    if (isFeedbackGiven || !model->DoesAllAnswered()) return;
    isFeedbackGiven = true;
    isAnsweredCorrectly = model->IsAnsweredCorrect();
    if (quizSessionManager->NoFeedback()) return OnFeedbackFinished();
    isAnsweredCorrectly ? mascot->Cheer() : mascot->Comfort();
    logger->Info("----Question answered: {0}", isAnsweredCorrectly);
    feedbackManager->GiveFeedback(model);
}

void DragnDropQuestionManager::OnFeedbackFinished() {
    if (!isAnsweredCorrectly) context->ShowsSolutionIn(FeedbackManager::SPEED_FEEDBACK_MOVE);
    context->AnswerAndNext(isAnsweredCorrectly);
}

}  // namespace Kelmo::App::Mission
