// Small pictures of blocks: on sign posts, in the legend, and on their way into the backpack.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "engine/world/world_camera.h"
#include "junior/world/block_models.h"

namespace Kelmo::Junior {

// A block that pops up where it was picked, flies into the backpack and switches itself off.
class FlyingBlock : public Component {
    DESCRIBED
public:
    using Component::Animate;
    void Animate(const WorldCamera& uiCamera, Vec3 worldPosition, Vec2 backpackPosition);

protected:
    explicit FlyingBlock(float largest) : largest(largest) {}

private:
    void EndAnimation() { node->SetActive(false); }

    const float largest;
    Ref<Sequence> sequence;
};

class BuildingBlockVisual : public FlyingBlock {
    DESCRIBED
public:
    BuildingBlockVisual() : FlyingBlock(2) {}
    virtual void ApplyModel(const BuildingBlockModel&) = 0;
};

class ShapeBlockVisual : public BuildingBlockVisual {
    DESCRIBED
public:
    void ApplyModel(const BuildingBlockModel&) override;
    void SetEmpty();

private:
    Ref<Picture> iconImage;
    Ref<Picture> edge;  // without it, white blocks would be lost on a sign post
};

class GraphemeBlockVisual : public BuildingBlockVisual {
    DESCRIBED
public:
    void ApplyModel(const BuildingBlockModel& model) override { label->text = model.text; }
    void SetSignPostMode();  // only the letters, which take the room that they need

private:
    Ref<Picture> image;
    Ref<Text> label;
};

void ShowShape(Picture&, const ShapeBlockModel&);  // in its colour

}  // namespace Kelmo::Junior
