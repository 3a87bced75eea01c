#include "junior/elements/hop_beside.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    constexpr float ownRoom = 0.95f, hidesUpTo = 2.5f;
    if ((hopper.Position() - other.Position() * Vec3{1, 0, 1}).Length() > hidesUpTo) return {};
    const Bounds3 bounds = other.Look().Bounds();
    const Vec3 from = hopper.Position();
    const float middle = bounds.Centre().x;
    const float nearSide = std::copysign(bounds.max.x - middle + ownRoom, from.x - middle);
    for (const float side : {nearSide, -nearSide}) {
        const Vec3 beside{middle + side, from.y, other.Position().z - 0.3f};
        if (!Use<AreaController>(hopper.node->stage).Contains(HexCoord::At(beside, AreaController::HexSize))) continue;
        return hopper.Animate().Append(
            JumpBy<&Node::LocalPosition, &Node::SetLocalPosition>(*hopper.node, beside - from, 0.4f, 0.4f));
    }
    return {};
}

void ComeIntoSight(ElementBehaviourManager& hopper, const ElementBehaviourManager& tall) {
    constexpr float hidesFrom = 3;
    const bool isTall = tall.Look().Record().bounds.max.y > hidesFrom;
    if (isTall && hopper.Position().z > tall.Position().z) HopBeside(hopper, tall);
}

}  // namespace Kelmo::Junior
