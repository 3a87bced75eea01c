#include "junior/behaviours/guide_behaviour.h"
#include "core/utilities/extensions.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(GuideBehaviour, extends<ElementBehaviour>(), json<&T::offset>())

constexpr float viewportMargin = 0.03f;
constexpr Rect safeViewport{{viewportMargin, viewportMargin}, {1 - viewportMargin, 1 - viewportMargin}};
constexpr float enterCoverage = 0.7f, exitCoverage = 0.45f;  // apart, so that the hand does not flit to and fro
constexpr float bobHeight = 0.5f;

// Outside the home world it waits for its owner to switch it on.
void GuideBehaviour::OnCreated() {
    Element().Look().picture->drawOrder = 2;
    node->Get<ElementTapHandler>()->PushTapHandler<&GuideBehaviour::SendToTarget>(*this);
    DisableHand();
    if (!Use<WorldReferenceController>().IsIn(EWorldType::home)) node->SetActive(false);
}

void GuideBehaviour::GuideTo(ElementBehaviourManager& next, bool toThrow) {
    if (target) Completed(Interrupted);
    target = next;
    showsThrow = toThrow;
    Request();
}

void GuideBehaviour::StartBehaviour() {
    handSequence = Animate(EndsWhen::SwitchedOff).Call([this] {
        if (!target) return;
        EnableHand();
        target->OnInteractedWith.Add(*this, [this](ElementBehaviourManager&) { OnBehaviourStopped(); });
        target->OnBehaviourStarted.Add(*this, [this](const ElementBehaviour& started) {
            if (started.behaviour_id == (showsThrow ? EBehaviourId::Throw : EBehaviourId::Follow)) OnBehaviourStopped();
        });
        if (showsThrow) target->Taps().PushTapHandler<&GuideBehaviour::KeepWhatIsHeld>(*this);
        if (!visibilityLoop) visibilityLoop = Start(VisibilityLoop());
    });
}

void GuideBehaviour::OnBehaviourStopped() {
    if (target) {
        target->OnInteractedWith.Remove(*this);
        target->OnBehaviourStarted.Remove(*this);
        if (showsThrow) target->Taps().RemoveTapHandler<&GuideBehaviour::KeepWhatIsHeld>(*this);
    }
    SafeKill(handSequence);
    if (visibilityLoop) visibilityLoop->Stop();
    isOnTarget = false;
    DisableHand();
}

// ---- the hand ----

void GuideBehaviour::EnableHand() {
    showsThrow ? TweenPull() : TweenHandAndShadow();
    Element().Look().picture->SetActive(true);
}

void GuideBehaviour::DisableHand() {
    const ElementLook& look = Element().Look();
    SafeKill(hoverTween);
    look.picture->SetActive(false);
    look.shadow->SetActive(false);
    node->Get<UprightCollider>()->catchesTouches = false;
    look.shadow->scale = {1, 1, 1};
}

void GuideBehaviour::TweenHandAndShadow() {
    const ElementLook& look = Element().Look();
    SafeKill(hoverTween);
    look.picture->position = {};
    hoverTween = Animate(EndsWhen::SwitchedOff)
                     .Append(To<&Node::position, &Vec2::y>(*look.picture, bobHeight, 1, ease::InOutSine))
                     .Join(To<&Node::scale>(*look.shadow, look.shadow->scale * 0.65f, 1, ease::InOutSine))
                     .Repeat(endless, Loop::BackAndForth);
}

// From the thrower's middle backwards, as a finger has to go.
void GuideBehaviour::TweenPull() {
    constexpr Vec2 grip{0, -1.2f}, release{-1.8f, -2.1f};
    Node& hand = *Element().Look().picture;
    SafeKill(hoverTween);
    hoverTween = Animate(EndsWhen::SwitchedOff)
                     .Append(FromTo(grip, release, 1, [&hand](Vec2 place) { hand.position = place; }, ease::InOutSine))
                     .Wait(0.5f)
                     .Repeat();
}

// ---- where it stands ----

Routine GuideBehaviour::VisibilityLoop() {
    while (true) {
        MoveHand();
        co_await NextFrame();
        co_await EndOfFrame();
    }
}

void GuideBehaviour::MoveHand() {
    const Ref<WorldCamera> camera = Use<WorldReferenceController>().Camera;
    if (!camera || !target) return;
    Element().Look().shadow->SetActive(!isOnTarget);
    node->Get<UprightCollider>()->catchesTouches = !isOnTarget;
    const float coverage = GetTargetViewportCoverage(*camera);
    isOnTarget = isOnTarget ? coverage > exitCoverage : coverage >= enterCoverage;

    const Vec3 wanted = isOnTarget ? PlaceOverTarget() : PlaceAtTheEdge(*camera) + Offset();
    if ((wanted - Element().Position()).Length() > (isOnTarget ? 0.01f : 0.02f)) Element().SetPosition(wanted);
}

// It touches what it means: above that, it would seem to mean whoever stands behind, and a tap there would do nothing.
Vec3 GuideBehaviour::PlaceOverTarget() const {
    constexpr float overlap = 0.4f;
    const float top = target->Look().Record().bounds.max.y;
    return target->node->ToStage() * Vec3{Offset().x, std::min(Offset().y, top - overlap), 0};
}

float GuideBehaviour::GetTargetViewportCoverage(const WorldCamera& camera) const {
    return SafeView{camera, safeViewport}.CoverageOf(target->Look().Bounds());
}

// To a child, the hand at the edge is what it has been told to tap.
void GuideBehaviour::SendToTarget() {
    if (target) target->Taps().Tap();
}

// The hand is above the ground that it points at and mostly to the right, and needs room there to be seen.
Vec3 GuideBehaviour::PlaceAtTheEdge(const WorldCamera& camera) const {
    const Ref<Node> player = Use<WorldReferenceController>().MainCharacter;
    const Vec3 feet = player ? player->StagePosition() : target->Position();
    const Rect hand = Element().Look().Record().bounds;
    const auto roomFor = [&](Vec2 corner) {
        const Vec3 place = feet + Offset() + node->StageRotation() * Vec3{corner.x, corner.y + bobHeight, 0};
        return (camera.WorldToViewport(place) - camera.WorldToViewport(feet)).Flat();
    };
    const Vec2 right = roomFor(hand.max), left = roomFor(hand.min);
    const SafeView view{camera,
                        safeViewport.Without({std::clamp(-left.x, 0.0f, 0.4f), 0, std::clamp(right.x, 0.0f, 0.4f),
                                              std::clamp(right.y, 0.0f, 0.4f)})};
    const std::optional<Vec3> edge = view.TryGetEdgeGroundPoint(feet, target->Position());
    return NearestFreePlace(edge ? *edge : view.FallbackPlaneHit(target->Position()), feet, view);
}

// To a child, a hand that lies on a door means that door.
Vec3 GuideBehaviour::NearestFreePlace(Vec3 edge, Vec3 feet, const SafeView& view) const {
    constexpr float step = 0.1f;
    std::vector<Rect> others;
    for (const Ref<ElementBehaviourManager>& element : Use<ElementMapperController>().AllActiveElements()) {
        if (element.Get() == &Element() || element == target) continue;
        if (const auto picture = view.PictureOf(element->Look().Bounds())) others.push_back(*picture);
    }
    const Vec3 inwards = (feet - edge).Normalized();
    for (float way = 0; way < (feet - edge).Length(); way += step) {
        const std::optional<Rect> hand = view.PictureOf(BoundsAt(edge + inwards * way));
        const auto isCovered = [&](const Rect& other) { return hand && other.Overlaps(*hand); };
        if (std::ranges::none_of(others, isCovered)) return edge + inwards * way;
    }
    return edge;
}

// With all the room that it needs to bob.
Bounds3 GuideBehaviour::BoundsAt(Vec3 place) const {
    const auto [min, max] = Element().Look().Record().bounds;
    Bounds3 bounds;
    for (const Vec3 corner : {Vec3{min.x, min.y, 0}, Vec3{max.x, max.y + bobHeight, 0}})
        bounds.Include(place + Offset() + node->StageRotation() * corner);
    return bounds;
}

}  // namespace Kelmo::Junior
