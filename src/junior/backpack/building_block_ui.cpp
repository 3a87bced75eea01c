#include "junior/backpack/building_block_ui.h"
#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"
#include "junior/backpack/spread_ui_utility.h"
#include "junior/blocks/block_visuals.h"

namespace Kelmo::Junior {

DESCRIBE(DraggableBlock, extends<Component>())
DESCRIBE(ShapesUI, extends<DraggableBlock>(), child<&T::image>(), child<&T::edge>(), child<&T::shadowImage>("shadow"))
DESCRIBE(GraphemeUI, extends<DraggableBlock>(), child<&T::graphemeText>("label"))
DESCRIBE(AnimationBlockUI, extends<DraggableBlock>(), child<&T::image>())

void ShapesUI::ApplyUI(const ShapeBlockModel& model) {
    ShowShape(*image, model);
    edge->sprite = shadowImage->sprite = model.Edge;
}

void DraggableBlock::ClearGridBlockEntry() {
    if (gridPosition) Use<GridController>().RemoveBlock({*std::exchange(gridPosition, {}), *this, reference()});
}

void DraggableBlock::OnBeginDrag(Pointer& pointer) {
    isHeld = IsInteractable(*node);
    if (!isHeld) return;
    originalPosition = node->StagePosition();
    ClearGridBlockEntry();
    node->SetOrder(node->Parent()->Children().size() - 1);
    Play("junior/block-drag");
    dragOffset = originalPosition.Flat() - pointer.pressedAt;
    targetCell = nullptr;
    shadowTransform->SetActive(false);
}

void DraggableBlock::OnDrag(Pointer& pointer) {
    if (!isHeld) return;
    const auto [x, y] = pointer.position + dragOffset;
    node->SetStagePosition({x, y, 0});
    const auto& checkClosestCell = Use<GridController>().CheckClosestCell;
    targetCell = checkClosestCell ? checkClosestCell(*node) : nullptr;
    shadowTransform->SetActive(bool(targetCell));
    if (targetCell) shadowTransform->SetStagePosition(targetCell->node->StagePosition());
}

// Meanwhile another finger may have taken the cell, finished a pattern or closed the grid.
void DraggableBlock::OnEndDrag(Pointer&) {
    if (!std::exchange(isHeld, false)) return;
    if (!targetCell) return StayInReach();
    shadowTransform->SetActive(false);
    if (!IsInteractable(*node) || !Use<GridController>().TryAddBlock({targetCell->GridPos, *this, reference()}))
        return node->SetStagePosition(originalPosition);
    gridPosition = targetCell->GridPos;
    Play("junior/block-snap");
}

// The obvious way to put a block back is to drop it on the backpack, which would then be out of reach below it.
void DraggableBlock::StayInReach() {
    const Ref<SpreadUIUtility> panel = node->GetAbove<SpreadUIUtility>();
    if (panel && IsInteractable(*node)) panel->BringIntoReach(*node);
}

void DraggableBlock::Play(const std::string& sound) const {
    Use<AudioController>().PlaySFX(this, node->stage.Shared<AudioClips>().Find(sound));
}

}  // namespace Kelmo::Junior
