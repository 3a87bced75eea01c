#include "questions/memory/memory_question_manager.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "questions/memory/memory_question_signals.h"
#include "questions/tiles/same_letters.h"
#include "ui/layout/equal_cells.h"

namespace Kelmo::App::Mission {

DESCRIBE(MemoryQuestionManager,
    inject<&T::memoryModelBuilder>(),
    property<&T::cardStage, &T::flipStage, &T::clicksBlocker, &T::showCollectedScroller, &T::gameScroller>(),
    property<&T::collectedGrid, &T::cardsGrid, &T::smoothScroller, &T::cardListBuilder, &T::questionText>(),
    property<&T::missionContextChannel>(),
    applies<&T::ApplyModel>(),
    on<&T::StartQuestion>(MemoryQuestionSignals::cmd_Start_Question),
    on<&T::OnCardFlip>(MemoryQuestionSignals::cmd_Card_Flip),
    on<&T::OnCardStash>(MemoryQuestionSignals::cmd_Card_Stash),
    on<&T::OnShowCollectedCards>(MemoryQuestionSignals::cmd_Show_Collected_Cards))

// ---- dealing ----

void MemoryQuestionManager::ApplyData(const Ref<MemoryModel>& applied) {
    context = missionContextChannel->CurrentContext;
    model = memoryModelBuilder->Build(applied);
    InitMemoryManager();
}

void MemoryQuestionManager::InitMemoryManager() {
    ClearCards();
    questionText->ApplyModel(*model->question_text);
    for (const Ref<MemoryItemModel>& card : model->items) {
        card->Reset();
        memoryItems.push_back(cardListBuilder->Resolve<MemoryItem>());
        memoryItems.back()->ApplyModel(card, {cardStage, flipStage, questionText->CollectionButton()});
    }
    PublishFlipLoopStart();
    node->LayOut();  // the question takes its room first
    SetCardsWidth(memoryItems.size());
    node->LayOut();
    SetClickable(false);
    smoothScroller->Reset();
    smoothScroller->CheckForScrollCapability();
    FinishWhenComplete();
}

void MemoryQuestionManager::ClearCards() {
    SafeKill(endSequence);
    cardListBuilder->RemoveAll();
    for (Node* place : {cardStage.Get(), flipStage.Get(), collectedGrid->node})
        for (const Ref<Node>& card : place->Children()) card->Destroy();
    memoryItems.clear();
    selectedCards.clear();
    cardsCorrect = 0;
    showCollectedScroller->SetActive(false);
    gameScroller->SetActive(true);
}

// As large as they can be with all of them in sight, unless that were too small for a finger.
void MemoryQuestionManager::SetCardsWidth(std::size_t cardsCount) {
    constexpr float largest = 500, smallest = 240;
    const Vec2 gap = cardsGrid->spacing;
    const Edges& around = cardsGrid->padding;
    const EqualCells cards{.count = static_cast<int>(cardsCount),
                           .room = gameScroller->RealSize() - Vec2{0, around.bottom + around.top},
                           .gap = gap,
                           .tallest = largest};
    const int columns = cards.BestColumns(2, 6);
    const float size = std::max(cards.SizeIn(columns).y, std::min(cards.ShareIn(columns).x, smallest));
    for (const Ref<Grid>& grid : {cardsGrid, collectedGrid}) {
        grid->columns = columns;
        grid->cell = {size, size};
    }
    for (const Ref<MemoryItem>& card : memoryItems) {
        card->SetSize(size);
        card->Face()->SetFontSize(size * 0.38f);
    }
    ExecuteInNextFrame([this] { GiveSameLetters(node->GetAllBelow<CardFace>(false)); });  // once they are laid out
}

// And once more when the question has as many lines as the new width asks for.
void MemoryQuestionManager::OnResized() {
    SetCardsWidth(memoryItems.size());
    ExecuteInNextFrame([this] { SetCardsWidth(memoryItems.size()); });
}

void MemoryQuestionManager::StartQuestion() {
    PublishFlipLoopStop();
    SetClickable(true);
}

// Who comes back to a question that is not finished begins anew.
void MemoryQuestionManager::OnEnabled() {
    if (!context) return;
    if (!context->answered) return InitMemoryManager();
    ExecuteInNextFrame([context = context] { context->AnswerAndNext(true); });  // its end may have been cut short
}

void MemoryQuestionManager::OnDisabled() {
    PublishFlipLoopStop();
    SafeKill(endSequence, true);
}

// ---- looking for pairs ----

void MemoryQuestionManager::OnCardFlip(const Ref<MemoryItem>& card) { CheckCardsForPair(card); }

void MemoryQuestionManager::CheckCardsForPair(const Ref<MemoryItem>& card) {
    selectedCards.push_back(card);
    PublishCardFlipSfx(*card->Model(), selectedCards.size() == 1);
    if (selectedCards.size() < 2) return;
    const auto pick = std::exchange(selectedCards, {});
    const bool correct = model->CheckPair(*pick[0]->Model(), *pick[1]->Model());
    PublishPairFlipSfx(correct);
    if (model->IsAnsweredCorrect()) context->Answer(true);
    for (const Ref<MemoryItem>& picked : pick) {
        if (correct) picked->MoveStageCard();
        picked->ShowResult(correct, picked->Model()->pairOrder == 0);
    }
}

// ---- the collection ----

void MemoryQuestionManager::OnCardStash(const Ref<MemoryItem>& card) {
    card->Collect(*collectedGrid->node);
    ++cardsCorrect;
    FinishWhenComplete();
}

// Cards that were under way are where they belong as soon as the game is hidden. A single pick is taken back.
void MemoryQuestionManager::OnShowCollectedCards() {
    const bool showsCollection = !showCollectedScroller->IsSwitchedOn();
    selectedCards.clear();
    bus->Publish(MemoryQuestionSignals::cmd_Card_Kill_Animation);
    gameScroller->SetActive(!showsCollection);
    showCollectedScroller->SetActive(showsCollection);
}

void MemoryQuestionManager::FinishWhenComplete() {
    if (cardsCorrect < memoryItems.size()) return;
    if (!showCollectedScroller->IsSwitchedOn()) bus->Publish(MemoryQuestionSignals::cmd_Show_Collected_Cards);
    endSequence = Animate().Wait(1.5f).Call([this] { EndQuestion(); });
}

void MemoryQuestionManager::EndQuestion() { context->AnswerAndNext(model->IsAnsweredCorrect()); }

// ---- sounds ----

void MemoryQuestionManager::PublishFlipLoopStart() {
    bus->Publish(AudioSignals::cmd_Music_Play, std::string(MemoryQuestionSignals::sfx_Flip_Loop));
}

void MemoryQuestionManager::PublishFlipLoopStop() {
    bus->Publish(AudioSignals::cmd_Music_Pause,
                 AudioPauseModel{std::string(MemoryQuestionSignals::sfx_Flip_Loop), true});
}

void MemoryQuestionManager::PublishCardFlipSfx(const MemoryItemModel& card, bool isFirstCardInPair) {
    if (card.model->audio_url_clip) return bus->Publish(AudioSignals::cmd_Clip_Play, card.model->audio_url_clip);
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(isFirstCardInPair ? MemoryQuestionSignals::sfx_First_Flip
                                                                           : MemoryQuestionSignals::sfx_Second_Flip));
}

void MemoryQuestionManager::PublishPairFlipSfx(bool isCorrectPair) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(isCorrectPair ? MemoryQuestionSignals::sfx_Correct_Flip
                                                                       : MemoryQuestionSignals::sfx_Incorrect_Flip));
}

}  // namespace Kelmo::App::Mission
