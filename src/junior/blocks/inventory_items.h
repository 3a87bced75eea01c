// A block with the number of its like, for a backpack that lists them instead of spreading them out.
#pragma once

#include "engine/scene/pointer.h"
#include "junior/blocks/block_visuals.h"

namespace Kelmo::Junior {

class BuildingBlockInventoryItem : public FlyingBlock, public DragHandler {
    DESCRIBED
public:
    BuildingBlockInventoryItem() : FlyingBlock(1.5f) {}
    void ApplyModel(const Ref<BuildingBlockModel>&, int count);  // a count below 2 is not shown

    Event<Node&, const Ref<BuildingBlockModel>&, Pointer&> OnBeginDragRequested;

private:
    void OnBeginDrag(Pointer& pointer) override { OnBeginDragRequested(*node, model, pointer); }
    virtual void Show(const BuildingBlockModel&) = 0;

    Ref<BuildingBlockModel> model;
};

class BuildingBlockInventoryItemShape : public BuildingBlockInventoryItem {
    DESCRIBED
    void Show(const BuildingBlockModel& block) override {
        ShowShape(*image, dynamic_cast<const ShapeBlockModel&>(block));
    }

    Ref<Picture> image;
};

class BuildingBlockInventoryItemGrapheme : public BuildingBlockInventoryItem {
    DESCRIBED
    void Show(const BuildingBlockModel& block) override { graphemeText->text = block.text; }

    Ref<Text> graphemeText;
};

}  // namespace Kelmo::Junior
