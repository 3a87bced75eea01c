#include "junior/elements/hop_beside.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

constexpr float hidesUpTo = 2.5f;

static Ref<Sequence> Hop(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    constexpr float ownRoom = 0.95f;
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

Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    const bool isNear = (hopper.Position() - other.Position() * Vec3{1, 0, 1}).Length() <= hidesUpTo;
    return isNear ? Hop(hopper, other) : nullptr;
}

// Behind a tree, nobody looks for anything. Lower things only hide what they cover: the camera looks down, and so what
// is further back is seen above them.
static bool IsHidden(const ElementBehaviourManager& element, const ElementBehaviourManager& other) {
    constexpr float hidesFrom = 3;
    const Rect outline = other.Look().Record().bounds;
    const Vec3 behind = element.Position() - other.Position();
    if (behind.z <= 0 || std::abs(behind.x) >= outline.Size().x / 2) return false;
    const float rise = std::sin(Radians(Use<WorldReferenceController>(element.node->stage).CurrentAngle()));
    const bool isCovered = element.Look().Record().bounds.max.y + behind.z * rise < outline.max.y;
    return isCovered || (outline.max.y > hidesFrom && behind.z < hidesUpTo);
}

void ComeIntoSight(ElementBehaviourManager& hopper) {
    const auto& all = Use<ElementMapperController>(hopper.node->stage).AllActiveElements();
    const auto cover = std::ranges::find_if(all, [&](const auto& other) { return IsHidden(hopper, *other); });
    if (cover != all.end()) Hop(hopper, **cover);
}

void ShowWhatIsBehind(const ElementBehaviourManager& newcomer) {
    const ElementMapperController& elements = Use<ElementMapperController>(newcomer.node->stage);
    for (const Ref<ElementBehaviourManager>& element : elements.AllActiveElements()) {
        const bool isHeld = element->node->Parent() != elements.WorldNode().Get();
        if (!isHeld && IsHidden(*element, newcomer)) Hop(*element, newcomer);
    }
}

Vec3 PlaceInSight(const ElementBehaviourManager& element) {
    const Ref<ElementBehaviourManager> bearer = element.node->Parent()->GetAbove<ElementBehaviourManager>();
    return (bearer ? bearer->Position() + way::back * 0.5f : element.Position()) * Vec3{1, 0, 1};
}

}  // namespace Kelmo::Junior
