// A block of the backpack, which the child drags onto the grid, about on it, and off it again. Over a free cell, its
// shadow shows where it would land.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "junior/building/grid_controller.h"
#include "junior/common/utilities.h"

namespace Kelmo::Junior {

class DraggableBlock : public JuniorComponent, public IReferenceBehaviour, public DragHandler {
    DESCRIBED
public:
    Node& View() const override { return *node; }
    void ClearGridBlockEntry();  // takes it off the grid

private:
    void OnCreated() override { shadowTransform = node->Find("shadow"); }
    void OnPotentialDrag(Pointer& pointer) override { LeaveToFirstFinger(pointer, *node); }
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void StayInReach();
    void Play(const std::string& sound) const;

    Ref<Node> shadowTransform;
    std::optional<Cell> gridPosition;  // while it lies on the grid
    bool isHeld = false;
    Vec3 originalPosition;
    Vec2 dragOffset;
    Ref<GridCellDropTarget> targetCell;
};

template <class T>
class BuildingBlockUI : public DraggableBlock {
public:
    Ref<IReference> reference() const override { return Model; }

    void ApplyReference(const Ref<IReference>& given) override {
        if (const Ref<T> model = given.As<T>()) return ApplyModel(model);
        Log().Error("Reference {0} is not of type {1}", given ? given->ReferenceID() : 0, typeName<T>);
    }
    void ApplyModel(const Ref<T>& model) {
        Model = model;
        ApplyUI(*model);
    }

    Ref<T> Model;

private:
    virtual void ApplyUI(const T&) = 0;
};

class ShapesUI : public BuildingBlockUI<ShapeBlockModel> {
    DESCRIBED
    void ApplyUI(const ShapeBlockModel&) override;

    Ref<Picture> image, edge, shadowImage;
};

class GraphemeUI : public BuildingBlockUI<GraphemeBlockModel> {
    DESCRIBED
    void ApplyUI(const GraphemeBlockModel& model) override { graphemeText->text = model.GraphemeText(); }

    Ref<Text> graphemeText;
};

// Any block, as a plain one of its colour.
class AnimationBlockUI : public BuildingBlockUI<BuildingBlockModel> {
    DESCRIBED
    void ApplyUI(const BuildingBlockModel& model) override { image->color = model.Color(); }

    Ref<Picture> image;
};

}  // namespace Kelmo::Junior
