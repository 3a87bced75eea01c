// What is in the backpack: a block to drag for each one that counts. They lie round the grid while that is open.
#pragma once

#include "junior/backpack/spread_ui_utility.h"
#include "junior/blocks/block_visuals.h"
#include "junior/building/pattern_controller.h"

namespace Kelmo::Junior {

class InventoryUIManager : public JuniorComponent {
    DESCRIBED
public:
    void CreateInstance(const Ref<IReference>&);
    void PlayCollectAnimation(const BuildingBlockModel&, Vec3 worldPosition);

    bool CollectAnimationDisabled = false;  // while a saved world is put back

    // Where these are empty, they are filled with the templates of the world's kind of blocks.
    std::string BuildBlockUITemplate, BuildBlockVisualTemplate;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void OnGridOpened();
    void OnGridClosed();
    void TakeBack(const GridBlockEntry&);

    Ref<CanvasGroup> canvasGroup;
    Ref<SpreadUIUtility> spreadUIUtility;
    Ref<BuildingBlockVisual> animationBlock;  // used again when it has arrived
};

}  // namespace Kelmo::Junior
