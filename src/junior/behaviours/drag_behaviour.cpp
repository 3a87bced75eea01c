#include "junior/behaviours/drag_behaviour.h"
#include "junior/actions/move_action_controller.h"
#include "junior/behaviours/eat_behaviour.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(DragBehaviour, extends<ElementBehaviour>())

constexpr float lift = 2;  // towards the camera, so that it is in front of the others

// ---- the finger ----

void DragBehaviour::OnBeginDrag(Pointer&) { isTapSoFar = true; }

void DragBehaviour::PickUp(const Pointer& pointer) {
    const std::optional<Ray> ray = RayUnderFinger(*node, pointer.pressedAt);
    const auto grip = ray ? PointOnPlane(*ray, {Element().Position(), node->Forward()}) : std::nullopt;
    if (!grip) return;
    Request();
    dynamicDragPlane = {*grip, way::up};
    offset = Element().Position() - *grip;
}

void DragBehaviour::StartBehaviour() {
    isDragging = true;
    OnStartDrag();
    Element().StopBodyTweens();
    pickedUpAt = OnTheGround(Element().Position());
    Element().SetPosition(pickedUpAt - node->Forward() * lift);
    CrossFade(Element(), ElementAnimator::idle);
}

void DragBehaviour::OnDrag(Pointer& pointer) {
    if (isTapSoFar && !IsSlip(pointer)) {
        isTapSoFar = false;
        PickUp(pointer);
    }
    if (!isDragging) return;
    if (const std::optional<Vec3> point = TryGetWorldPositionOnDynamicPlane(pointer))
        Element().SetPosition(*point + offset);
}

std::optional<Vec3> DragBehaviour::TryGetWorldPositionOnDynamicPlane(const Pointer& pointer) const {
    const std::optional<Ray> ray = RayUnderFinger(*node, pointer.position);
    return ray ? PointOnPlane(*ray, dynamicDragPlane) : std::nullopt;
}

// It is put down before anybody hears of it, as a creature walks on and a save is written from where it is then.
void DragBehaviour::OnEndDrag(Pointer&) {
    if (std::exchange(isTapSoFar, false)) return Element().Taps().Tap();
    if (!std::exchange(isDragging, false)) return;
    const Ray sight = LineOfSight();
    DropDown();
    Completed(Succeeded);
    if (ShouldTryToTriggerNearbyElement() && TryTriggerNearbyGrabber(sight)) return;
    if (Element().Model().Is<IFollowModel>()) return;  // a creature comes out by itself
    if (const Ref<Sequence> hop = ComeIntoSight(Element())) hop->Call([this] { ShowWhatIsBehind(Element()); });
}

void DragBehaviour::OnBehaviourStopped() {
    if (std::exchange(isDragging, false)) DropDown();
    OnStopDrag();
}

// Somebody has taken it from under the finger.
void DragBehaviour::OnDisabled() {
    if (isDragging) Completed(Interrupted);
}

// ---- letting go ----

bool DragBehaviour::ShouldTryToTriggerNearbyElement() const {
    const ElementModel& model = Element().Model();
    return model.Is<IGrabbable>() || model.Is<IWearable>() || model.Is<IMergeable>();
}

bool DragBehaviour::ManagerHasRightAttribute(const ElementBehaviourManager& element) {
    const ElementModel& model = element.Model();
    return model.Is<IGrabber>() || model.Is<IEater>() || model.Is<IMergeable>() || model.Is<IElementWearer>();
}

// From its middle away from the camera: there lies what the child sees it over.
Ray DragBehaviour::LineOfSight() const {
    const Ref<WorldCamera> camera = Use<WorldReferenceController>().Camera;
    const Vec3 centre = Element().Look().Bounds().Centre();
    return {centre, camera ? (centre - camera->node->StagePosition()).Normalized() : node->Forward()};
}

// Kelmo comes last: he also takes what is tapped.
int DragBehaviour::AppetiteOf(const ElementBehaviourManager& other) const {
    const ElementModel& own = Element().Model();
    if (own.Is<IMergeable>() && other.Model().id == own.id) return 2;
    const IEater* const eater = other.Model().As<IEater>();
    if (!eater || !own.Is<IEatable>() || !EatBehaviour::CanEatEatable(*eater, own)) return 0;
    return other.Model().id == EElementId::MainCharacter ? 1 : 2;
}

// It goes to whom it is held over. Where others stand right beside that one, it is for who is the most eager to have
// it: many creatures stay so close to Kelmo that nobody could feed them otherwise, and birds sit on the branches.
bool DragBehaviour::TryTriggerNearbyGrabber(const Ray& sight) {
    constexpr float reach = 2.5f, beside = 1;
    constexpr Vec2 leeway{0.5f, 0.8f};  // a hat is held above a head rather than on it
    const Vec2 size = Element().Look().Record().bounds.Size() + leeway;
    Ref<ElementBehaviourManager> heldOver, receiver;
    for (const Ref<UprightCollider>& met : SweepUprights(*node, sight, size, reach, LayerMask::Of({"Elements"}))) {
        const Ref<ElementBehaviourManager> other = met->node->GetAbove<ElementBehaviourManager>();
        if (!other || other.Get() == &Element() || !ManagerHasRightAttribute(*other)) continue;
        if (!heldOver) heldOver = receiver = other;
        const bool isBeside = (other->Position() - heldOver->Position()).Length() < beside;
        if (isBeside && AppetiteOf(*other) > AppetiteOf(*receiver)) receiver = other;
    }
    if (receiver) Element().InteractWith(*receiver);
    return receiver != nullptr;
}

// What is let go over the water comes down on the shore, where the main character can reach it.
void DragBehaviour::DropDown() {
    const Vec3 below = Element().Position() + node->Forward() * lift;
    Element().SetPosition(Use<MoveActionController>().LastPointOnGround(pickedUpAt, below));
}

}  // namespace Kelmo::Junior
