#include "junior/elements/hop_beside.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

constexpr float hidesUpTo = 2.5f;
constexpr float room = 1.2f;  // between two who both want to be seen

static bool IsTaken(Vec3 place, const ElementBehaviourManager& newcomer) {
    const auto& all = Use<ElementMapperController>(newcomer.node->stage).AllActiveElements();
    return std::ranges::any_of(all, [&](const auto& other) {
        return other.Get() != &newcomer && (other->Position() - place).Length() < room;
    });
}

// The nearer side of the other comes first, and either is better than a place farther out.
static Ref<Sequence> Hop(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    constexpr float ownRoom = 0.95f;
    const Bounds3 bounds = other.Look().Bounds();
    const Vec3 from = hopper.Position();
    const float middle = bounds.Centre().x;
    const float nearSide = std::copysign(1.f, from.x - middle), away = bounds.max.x - middle + ownRoom;
    std::optional<Vec3> to;
    for (const float steps : {away, -away, away + room, -away - room}) {
        const Vec3 beside{middle + nearSide * steps, from.y, other.Position().z - 0.3f};
        if (!Use<AreaController>(hopper.node->stage).Contains(HexCoord::At(beside, AreaController::HexSize))) continue;
        if (!to || (IsTaken(*to, hopper) && !IsTaken(beside, hopper))) to = beside;
    }
    if (!to) return {};
    return hopper.Animate().Append(
        JumpBy<&Node::LocalPosition, &Node::SetLocalPosition>(*hopper.node, *to - from, 0.4f, 0.4f));
}

Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    const bool isNear = (hopper.Position() - other.Position() * Vec3{1, 0, 1}).Length() <= hidesUpTo;
    return isNear ? Hop(hopper, other) : nullptr;
}

// Behind a tree, nobody looks for anything. Lower things only hide what they cover by more than half: the camera looks
// down, and so what is further back is seen above them.
static bool Hides(const ElementBehaviourManager& other, const ElementBehaviourManager& element, Vec3 place) {
    constexpr float hidesFrom = 3;
    const Rect outline = other.Look().Record().bounds;
    const Vec3 behind = place - other.Position();
    if (behind.z <= 0 || std::abs(behind.x) >= outline.Size().x / 2) return false;
    const float rise = std::sin(Radians(Use<WorldReferenceController>(element.node->stage).CurrentAngle()));
    const Rect own = element.Look().Record().bounds;
    const bool isCovered = own.Centre().y + behind.z * rise < outline.max.y;
    return isCovered || (outline.max.y > hidesFrom && behind.z < hidesUpTo);
}

static Ref<ElementBehaviourManager> CoverOf(const ElementBehaviourManager& element, Vec3 place) {
    const auto& all = Use<ElementMapperController>(element.node->stage).AllActiveElements();
    const auto cover = std::ranges::find_if(all, [&](const auto& other) { return Hides(*other, element, place); });
    return cover == all.end() ? nullptr : *cover;
}

bool WouldBeHidden(const ElementBehaviourManager& element, Vec3 place) { return CoverOf(element, place) != nullptr; }

void ComeIntoSight(ElementBehaviourManager& hopper) {
    if (const auto cover = CoverOf(hopper, hopper.Position())) Hop(hopper, *cover);
}

void ShowWhatIsBehind(const ElementBehaviourManager& newcomer) {
    const ElementMapperController& elements = Use<ElementMapperController>(newcomer.node->stage);
    for (const Ref<ElementBehaviourManager>& element : elements.AllActiveElements()) {
        const bool isHeld = element->node->Parent() != elements.WorldNode().Get();
        if (!isHeld && Hides(newcomer, *element, element->Position())) Hop(*element, newcomer);
    }
}

Vec3 PlaceInSight(const ElementBehaviourManager& element) {
    const Ref<ElementBehaviourManager> bearer = element.node->Parent()->GetAbove<ElementBehaviourManager>();
    return (bearer ? bearer->Position() + way::back * 0.5f : element.Position()) * Vec3{1, 0, 1};
}

}  // namespace Kelmo::Junior
