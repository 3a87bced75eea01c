#include "junior/elements/hop_beside.h"
#include "junior/common/button.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/safe_view.h"

namespace Kelmo::Junior {

// The backpack and the settings' wheel lie over the world, and a tap there means them.
static bool IsBehindButton(Vec2 place, const Stage& stage) {
    const Ref<Node> touched = stage.TopmostAt(place);
    return touched && touched->GetAbove<Button>();
}

bool IsInSight(const ElementBehaviourManager& element, float share) {
    constexpr Rect window{{0, 0}, {1, 1}};
    Stage& stage = element.node->stage;
    const Ref<WorldCamera>& camera = Use<WorldReferenceController>(stage).Camera;
    if (!camera || !element.Look().IsVisible()) return false;
    const Bounds3 bounds = element.Look().Bounds();
    return SafeView{*camera, window}.CoverageOf(bounds) >= share &&
           !IsBehindButton(camera->WorldToStage(bounds.Centre()), stage);
}

constexpr float hidesUpTo = 2.5f;
constexpr float room = 1.2f;  // between two who both want to be seen

static bool IsTaken(Vec3 place, const ElementBehaviourManager& newcomer) {
    const auto& all = Use<ElementMapperController>(newcomer.node->stage).AllActiveElements();
    return std::ranges::any_of(all, [&](const auto& other) {
        return other.Get() != &newcomer && (other->Position() - place).Length() < room;
    });
}

static bool IsInWindow(Vec3 place, Stage& stage) {
    const Ref<WorldCamera>& camera = Use<WorldReferenceController>(stage).Camera;
    return !camera || stage.Root().Bounds().Contains(camera->WorldToStage(place));
}

// The nearer side of the other comes first, and either is better than a place farther out.
static std::optional<Vec3> PlaceBeside(const ElementBehaviourManager& other, const ElementBehaviourManager& hopper,
                                       float depth) {
    constexpr float ownRoom = 0.95f;
    const Bounds3 bounds = other.Look().Bounds();
    const Vec3 from = hopper.Position();
    const float middle = bounds.Centre().x;
    const float nearSide = std::copysign(1.f, from.x - middle), away = bounds.max.x - middle + ownRoom;
    std::optional<Vec3> best;
    int fewestDrawbacks = 0;
    for (const float steps : {away, -away, away + room, -away - room}) {
        const Vec3 beside{middle + nearSide * steps, from.y, depth};
        if (!Use<AreaController>(hopper.node->stage).Contains(HexCoord::At(beside, AreaController::HexSize))) continue;
        const int drawbacks = 4 * WouldBeHidden(hopper, beside) + 2 * IsTaken(beside, hopper) +
                              !IsInWindow(beside, hopper.node->stage);
        if (best && drawbacks >= fewestDrawbacks) continue;
        best = beside;
        fewestDrawbacks = drawbacks;
    }
    return best;
}

// At the shore, there may be land only further back. Of two hops at once, only the later one would know where the
// ground is.
static Ref<Sequence> Hop(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    constexpr float inTheAir = 0.01f;
    const void* const hop = &hopper.Look();
    const Vec3 from = hopper.Position();
    if (from.y > inTheAir) return {};
    std::optional<Vec3> to = PlaceBeside(other, hopper, other.Position().z - 0.3f);
    if (!to) to = PlaceBeside(other, hopper, from.z);
    if (!to) return {};
    hopper.node->stage.jobs.StopTweens(hop);
    return hopper.Animate().Tagged(hop).Append(
        JumpBy<&Node::LocalPosition, &Node::SetLocalPosition>(*hopper.node, *to - from, 0.4f, 0.4f));
}

Ref<Sequence> HopBeside(ElementBehaviourManager& hopper, const ElementBehaviourManager& other) {
    const bool isNear = (hopper.Position() - other.Position() * Vec3{1, 0, 1}).Length() <= hidesUpTo;
    return isNear ? Hop(hopper, other) : nullptr;
}

// The camera looks down, and so what is further back is seen higher up.
static float Rise(const ElementBehaviourManager& element, float depth) {
    return depth * std::sin(Radians(Use<WorldReferenceController>(element.node->stage).CurrentAngle()));
}

// Behind a tree, nobody looks for anything. Lower things only hide what they cover by more than half. Of two that are
// equally far away, either may be in front.
static bool Hides(const ElementBehaviourManager& other, const ElementBehaviourManager& element, Vec3 place) {
    constexpr float hidesFrom = 3, equal = 0.01f;
    const Rect outline = other.Look().Record().bounds;
    const Vec3 behind = place - other.Position();
    if (&other == &element || behind.z <= -equal || std::abs(behind.x) >= outline.Size().x / 2) return false;
    const Rect own = element.Look().Record().bounds;
    const bool isCovered = own.Centre().y + Rise(element, behind.z) < outline.max.y;
    return isCovered || (outline.max.y > hidesFrom && behind.z < hidesUpTo);
}

static Ref<ElementBehaviourManager> CoverOf(const ElementBehaviourManager& element, Vec3 place) {
    const auto& all = Use<ElementMapperController>(element.node->stage).AllActiveElements();
    const auto cover = std::ranges::find_if(all, [&](const auto& other) { return Hides(*other, element, place); });
    return cover == all.end() ? nullptr : *cover;
}

bool WouldBeHidden(const ElementBehaviourManager& element, Vec3 place) { return CoverOf(element, place) != nullptr; }

Ref<Sequence> ComeIntoSight(ElementBehaviourManager& hopper) {
    const Ref<ElementBehaviourManager> cover = CoverOf(hopper, hopper.Position());
    return cover ? Hop(hopper, *cover) : nullptr;
}

void ShowWhatIsBehind(const ElementBehaviourManager& newcomer) {
    const ElementMapperController& elements = Use<ElementMapperController>(newcomer.node->stage);
    for (const Ref<ElementBehaviourManager>& element : elements.AllActiveElements()) {
        const bool isHeld = element->node->Parent() != elements.WorldNode().Get();
        if (!isHeld && Hides(newcomer, *element, element->Position())) Hop(*element, newcomer);
    }
}

// ---- signs ----

static bool CoversBoard(const ElementBehaviourManager& element, const ElementBehaviourManager& sign) {
    constexpr float mayBeCovered = 0.05f;
    const ElementModel& model = element.Model();
    const bool makesRoom = model.Is<IFollowModel>() || model.IsRelatedToOrIs(EElementId::Power);
    const Vec3 before = element.Position() - sign.Position();
    if (before.z >= 0 || !makesRoom) return false;  // what the child has put there stays
    const Vec2 off{before.x, Rise(sign, before.z)};
    const Rect board = sign.Look().Area("board"), own = element.Look().Record().bounds;
    const Vec2 covered = board.Overlap({own.min + off, own.max + off}).Size();
    return covered.x > 0 && covered.y > 0 && covered.x * covered.y > board.Size().x * board.Size().y * mayBeCovered;
}

void LeaveSignsReadable(ElementBehaviourManager& hopper) {
    const auto signs = Use<ElementMapperController>(hopper.node->stage).GetActiveElementsWithID(EElementId::Signpost);
    const auto covered = std::ranges::find_if(signs, [&](const auto& sign) { return CoversBoard(hopper, *sign); });
    if (covered != signs.end()) Hop(hopper, **covered);
}

void ClearSign(const ElementBehaviourManager& sign) {
    for (const auto& element : Use<ElementMapperController>(sign.node->stage).AllActiveElements())
        if (!element->IsAttached() && CoversBoard(*element, sign)) Hop(*element, sign);
}

// ---- what is worn or held ----

Ref<ElementBehaviourManager> BearerOf(const ElementBehaviourManager& element) {
    return element.node->Parent()->GetAbove<ElementBehaviourManager>();
}

Vec3 PlaceInSight(const ElementBehaviourManager& element) {
    const Ref<ElementBehaviourManager> bearer = BearerOf(element);
    return (bearer ? bearer->Position() + way::back * 0.5f : element.Position()) * Vec3{1, 0, 1};
}

}  // namespace Kelmo::Junior
