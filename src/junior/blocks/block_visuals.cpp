#include "junior/blocks/block_visuals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(FlyingBlock, extends<Component>())
DESCRIBE(BuildingBlockVisual, extends<FlyingBlock>())
DESCRIBE(ShapeBlockVisual, extends<BuildingBlockVisual>(), child<&T::iconImage>("icon"), child<&T::edge>())
DESCRIBE(GraphemeBlockVisual, extends<BuildingBlockVisual>(), child<&T::image>(), child<&T::label>())

void FlyingBlock::Animate(const WorldCamera& uiCamera, Vec3 worldPosition, Vec2 backpackPosition) {
    const Vec2 start = uiCamera.WorldToStage(worldPosition);
    node->SetStagePosition({start.x, start.y, 0});
    node->scale = {};
    SafeKill(sequence);
    sequence = Animate(EndsWhen::SwitchedOff)
                   .Append(To<&Node::scale>(*node, {largest, largest, 1}, 0.5f, ease::OutBack))
                   .Wait(0.2f)
                   .Append(To<&Node::position>(*node, backpackPosition, 1, ease::InOutQuad))
                   .Join(To<&Node::scale>(*node, {}, 1, ease::InOutSine))
                   .Call([this] { EndAnimation(); });
}

void ShowShape(Picture& picture, const ShapeBlockModel& model) {
    picture.sprite = model.Shape;
    picture.color = model.TryGetColor();
}

void ShapeBlockVisual::ApplyModel(const BuildingBlockModel& model) {
    const auto& block = dynamic_cast<const ShapeBlockModel&>(model);
    ShowShape(*iconImage, block);
    edge->sprite = block.Edge;
}

void ShapeBlockVisual::SetEmpty() {
    iconImage->color = {0, 0, 0, 0};
    edge->SetEnabled(false);
}

void GraphemeBlockVisual::SetSignPostMode() {
    image->SetEnabled(false);
    label->node->anchors = {};
    label->node->position = {};
    label->style.size = 66;
    label->node->size = label->PreferredSize();
    node->preferred.x = label->node->size.x;
}

}  // namespace Kelmo::Junior
