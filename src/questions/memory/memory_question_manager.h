// The child looks for pairs among cards that lie face down, or in sight. What it has found is kept in a collection, to
// look at any time.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/canvas/layout.h"
#include "mission/question/mission_context.h"
#include "navigation/screen_interfaces.h"
#include "questions/memory/memory_item.h"
#include "questions/memory/question_memory_text.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class MemoryQuestionManager : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<MemoryModel>& applied) { ApplyData(applied); }  // face down or in sight

    void StartQuestion();
    void OnCardFlip(const Ref<MemoryItem>&);
    void OnCardStash(const Ref<MemoryItem>&);
    void OnShowCollectedCards();  // or the game again

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResized() override;

    void ApplyData(const Ref<MemoryModel>&);
    void InitMemoryManager();
    void ClearCards();
    void SetCardsWidth(std::size_t cardsCount);
    void SetClickable(bool state) { clicksBlocker->catchesTouches = !state; }
    void CheckCardsForPair(const Ref<MemoryItem>&);
    void FinishWhenComplete();
    void EndQuestion();

    void PublishFlipLoopStart();
    void PublishFlipLoopStop();
    void PublishCardFlipSfx(const MemoryItemModel&, bool isFirstCardInPair);
    void PublishPairFlipSfx(bool isCorrectPair);

    Ref<MemoryModelBuilder> memoryModelBuilder;
    Ref<Node> cardStage, flipStage;
    Ref<Graphic> clicksBlocker;
    Ref<Node> showCollectedScroller, gameScroller;
    Ref<Grid> collectedGrid, cardsGrid;
    Ref<SmoothScrollerManager> smoothScroller;
    Ref<ListBuilder> cardListBuilder;
    Ref<QuestionMemoryText> questionText;
    Ref<MissionContextChannel> missionContextChannel;

    Ref<MemoryModel> model;
    Ref<MissionContext> context;
    std::vector<Ref<MemoryItem>> memoryItems;    // in the order of the grid
    std::vector<Ref<MemoryItem>> selectedCards;  // of the present pick
    std::size_t cardsCorrect = 0;                // that have been collected
    Ref<Sequence> endSequence;
};

}  // namespace Kelmo::App::Mission
