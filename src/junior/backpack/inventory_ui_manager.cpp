#include "junior/backpack/inventory_ui_manager.h"
#include "junior/backpack/backpack_state_handler.h"
#include "junior/building/building_block_controller.h"
#include "junior/building/grid_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(InventoryUIManager, extends<Component>())

void InventoryUIManager::OnCreated() {
    Use<WorldReferenceController>().InventoryUIManager = *this;
    canvasGroup = node->Get<CanvasGroup>();
    spreadUIUtility = node->Get<SpreadUIUtility>();
}

void InventoryUIManager::OnEnabled() {
    GridController& grid = Use<GridController>();
    grid.OnGridOpened.Add(WhileOn(), [this] { OnGridOpened(); });
    grid.OnGridClosed.Add(WhileOn(), [this] { OnGridClosed(); });
    grid.OnBlockRemoved.Add(WhileOn(), [this](const GridBlockEntry& entry) { TakeBack(entry); });
    grid.OnPatternMatch.Add(WhileOn(), [this](const PatternMatchEvent&) {
        canvasGroup->interactable = canvasGroup->blocksTouches = false;
    });
    Use<ReferenceInventoryController>().OnReferenceAdded.Add(WhileOn(), [this](auto& block) { CreateInstance(block); });
    UIExtension::SetVisible(*canvasGroup, false);
}

void InventoryUIManager::OnDisabled() { BuildBlockUITemplate.clear(); }

// The blocks keep so far from the cells that they lie beside the board, not on its rim.
void InventoryUIManager::OnGridOpened() {
    constexpr float size = GridController::GridCellSize, room = size + 90;
    const Cell cells = Use<GridController>().GridMinBounds();
    spreadUIUtility->forbidden->size = {cells.x * size + room, cells.y * size + room};
    spreadUIUtility->obstacle = *Use<WorldReferenceController>().BackpackStateHandler->node;
    UIExtension::SetVisible(*canvasGroup, true);
    spreadUIUtility->Spread();
}

void InventoryUIManager::OnGridClosed() {
    spreadUIUtility->Recollect([group = canvasGroup] {
        if (group) UIExtension::SetVisible(*group, false);
    });
}

void InventoryUIManager::TakeBack(const GridBlockEntry& entry) {
    if (entry.ReferenceBehaviour) entry.ReferenceBehaviour->View().MoveTo(*node);
}

void InventoryUIManager::CreateInstance(const Ref<IReference>& reference) {
    if (Use<ReferenceInventoryController>().BuildingBlockIsNeeded()) {
        if (BuildBlockUITemplate.empty())
            BuildBlockUITemplate = Use<BuildingBlockController>().BuildBlockTemplateMap().BuildBlockUI;
        const Ref<Node> block = node->stage.templates.Instantiate(BuildBlockUITemplate, *node);
        block->size = {GridController::GridCellSize, GridController::GridCellSize};
        block->SetStagePosition(Use<WorldReferenceController>().BackpackStateHandler->node->StagePosition());
        block->Get<IReferenceBehaviour>()->ApplyReference(reference);
    }
    const Ref<BuildingBlockModel> model = reference.As<BuildingBlockModel>();
    if (model && !CollectAnimationDisabled) PlayCollectAnimation(*model, model->WorldPosition);
}

void InventoryUIManager::PlayCollectAnimation(const BuildingBlockModel& model, Vec3 worldPosition) {
    const WorldReferenceController& references = Use<WorldReferenceController>();
    Node& canvas = *references.WorldCanvas;
    if (BuildBlockVisualTemplate.empty())
        BuildBlockVisualTemplate = Use<BuildingBlockController>().BuildBlockTemplateMap().VisualTemplate;
    if (!animationBlock || animationBlock->node->IsActive()) {
        const Ref<Node> visual = node->stage.templates.Instantiate(BuildBlockVisualTemplate, canvas);
        animationBlock = visual->Get<BuildingBlockVisual>();
    }
    animationBlock->node->SetActive(true);
    animationBlock->ApplyModel(model);
    const Vec3 backpack = canvas.ToStage().Inverse() * references.BackpackStateHandler->node->StagePosition();
    animationBlock->Animate(*references.Camera, worldPosition, backpack.Flat());
}

}  // namespace Kelmo::Junior
