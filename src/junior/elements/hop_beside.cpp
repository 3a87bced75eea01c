#include "junior/elements/hop_beside.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

constexpr float hidesUpTo = 2.5f;

Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    constexpr float ownRoom = 0.95f;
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

static bool IsHidden(const ElementBehaviourManager& element, const ElementBehaviourManager& other) {
    constexpr float hidesFrom = 3;
    const Rect outline = other.Look().Record().bounds;
    const Vec3 behind = element.Position() - other.Position();
    return outline.max.y > hidesFrom && behind.z > 0 && behind.z < hidesUpTo &&
           std::abs(behind.x) < outline.Size().x / 2;
}

void ComeIntoSight(ElementBehaviourManager& hopper) {
    const auto& all = Use<ElementMapperController>(hopper.node->stage).AllActiveElements();
    const auto tall = std::ranges::find_if(all, [&](const auto& other) { return IsHidden(hopper, *other); });
    if (tall != all.end()) HopBeside(hopper, **tall);
}

void ShowWhatIsBehind(const ElementBehaviourManager& newcomer) {
    const ElementMapperController& elements = Use<ElementMapperController>(newcomer.node->stage);
    for (const Ref<ElementBehaviourManager>& element : elements.AllActiveElements()) {
        const bool isHeld = element->node->Parent() != elements.WorldNode().Get();
        if (!isHeld && IsHidden(*element, newcomer)) HopBeside(*element, newcomer);
    }
}

Vec3 PlaceInSight(const ElementBehaviourManager& element) {
    const Ref<ElementBehaviourManager> bearer = element.node->Parent()->GetAbove<ElementBehaviourManager>();
    return (bearer ? bearer->Position() + way::back * 0.5f : element.Position()) * Vec3{1, 0, 1};
}

}  // namespace Kelmo::Junior
