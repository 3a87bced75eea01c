// The pool of words and the sentence: both flow in lines, like a paragraph.
#pragma once

#include "questions/drag/item_managers.h"
#include "ui/buttons/command_buttons.h"
#include "ui/text/fast_contextual_paragraph_creator.h"

namespace Kelmo::App::Mission {

// Chips are made twice: as large as their words to be measured, and then in the size that they keep.
class FillInBlanksDragItemsManager : public DragItemsManager {
    DESCRIBED
public:
    void ApplyModel(const DragItemModels&) override;
    void SetDragSlotsDimensions();
    Vec2 GetMaxWidthAndHeight() const;
    void ApplyModelWithResizedDimensions(const DragItemModels&, bool isMaxedWidth, bool isMaxedHeight);
    void SetCheckable(bool);

    Event<> onItemsAppeared;

private:
    void AfterAwake() override;
    Routine AppearWithDelay();

    static constexpr float VERTICAL_SPACING = 17, HORIZONTAL_SPACING = 17;

    Ref<FastContextualParagraphCreator> paragraph;
    Ref<ActionButtonIcon> checkButton;
    std::vector<Vec2> dragSlotsDimensions;
    float startDelay = 0.002f, delayUntilItemsAligned = 0.1f;
};

class FillInBlanksDropItemsManager : public DropItemsManager {
    DESCRIBED
public:
    void ApplyModel(const DropItemModels&) override;
    void ApplyModelWithResizedDimensions(const DropItemModels&, float width, float height);  // of the gaps
    void LayOutAgain();  // a gap is as wide as its chip

    float widestChip = 0;  // that may still come into a gap

private:
    Ref<FastContextualParagraphCreator> paragraph;
    Ref<ListBuilder> spaces;
};

}  // namespace Kelmo::App::Mission
