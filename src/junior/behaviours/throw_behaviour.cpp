#include "junior/behaviours/throw_behaviour.h"
#include "junior/actions/break_action_controller.h"
#include "junior/actions/move_action_controller.h"
#include "junior/behaviours/performing_behaviours.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"

#include <numbers>

namespace Kelmo::Junior {

DESCRIBE(ThrowBehaviour, extends<ElementBehaviour>(), json<&T::durationModifier>())

static Vec3 OnArc(Vec3 start, Vec3 end, float height, float share) {
    const float above = share < 1 ? height * std::sin(share * std::numbers::pi_v<float>) : 0;
    return OnTheGround(Between(start, end, share)) + way::up * above;
}

void ThrowBehaviour::OnCreated() {
    Node& arc = node->AddChild("arc");
    arc.drawOrder = 1;
    arcRenderer = arc.Add<LineRenderer>();
    arcRenderer->width = 0.14f;
    arcRenderer->material.color = Color().WithAlpha(0.85f);
    HideThrowArc();
}

// ---- aiming ----

Ref<ElementBehaviourManager> ThrowBehaviour::TryGetValidTarget() const {
    const Ref<ElementBehaviourManager> held = node->Get<GrabBehaviour>()->Target();
    return held && held->Model().Is<IThrowable>() ? held : nullptr;
}

// Such as food. Whoever pulls at it finds it at his feet, and can drag it on from there.
bool ThrowBehaviour::HoldsWhatCannotBeThrown() const {
    return node->Get<GrabBehaviour>()->Target() && !TryGetValidTarget();
}

ThrowProperties ThrowBehaviour::CalculateThrowProperties(ElementModel& thrown) const {
    const IStrength* const thrower = Element().Model().As<IStrength>();
    const float weight = thrown.As<IThrowable>()->Weight;
    const float distance = (thrower ? thrower->Strength : 1) / (weight > 0 ? weight : 1) + 1;
    const int bounces = thrown.Is<IBouncer>() ? thrown.As<IBouncer>()->Jumps : 0;
    return {distance, distance / 2, durationModifier * std::pow(distance, 0.8f) * static_cast<float>(bounces + 1),
            bounces};
}

void ThrowBehaviour::OnBeginDrag(Pointer&) { isTapSoFar = true; }

void ThrowBehaviour::TakeAim(const Pointer& pointer) {
    dragStart = pointer.pressedAt;
    currentTarget = TryGetValidTarget();
    isDragging = currentTarget != nullptr;
    if (isDragging) flight = CalculateThrowProperties(currentTarget->Model());
}

void ThrowBehaviour::OnDrag(Pointer& pointer) {
    if (isTapSoFar && !IsSlip(pointer) && !HoldsWhatCannotBeThrown()) {
        isTapSoFar = false;
        TakeAim(pointer);
    }
    if (!isDragging || !currentTarget) return;
    UpdateThrowDirection(pointer.position);
    Element().FaceTowards(Element().Position() + throwDirection);
    ShowThrowArc(currentTarget->Position());
}

void ThrowBehaviour::OnEndDrag(Pointer& pointer) {
    HideThrowArc();
    if (std::exchange(isTapSoFar, false)) return Element().Taps().Tap();
    if (!std::exchange(isDragging, false)) return;
    UpdateThrowDirection(pointer.position);
    PerformingBehaviour::EndFor(Element());
    Request();
}

void ThrowBehaviour::UpdateThrowDirection(Vec2 pointerPosition) {
    const Vec2 pull = dragStart - pointerPosition;
    throwDirection = Vec3{pull.x, 0, pull.y}.Normalized();
}

Vec3 ThrowBehaviour::GetArcPoint(Vec3 start, float share) const {
    return OnArc(start, start + throwDirection * flight.throwDistance, flight.throwHeight, share);
}

void ThrowBehaviour::ShowThrowArc(Vec3 start) {
    constexpr int arcResolution = 20;
    arcRenderer->SetEnabled(true);
    arcRenderer->points.clear();
    for (int i = 0; i <= arcResolution; ++i)
        arcRenderer->points.push_back(GetArcPoint(start, static_cast<float>(i) / arcResolution));
}

void ThrowBehaviour::HideThrowArc() {
    arcRenderer->SetEnabled(false);
    arcRenderer->points.clear();
}

// ---- the flight ----

void ThrowBehaviour::StartBehaviour() {
    const Ref<ElementBehaviourManager> thrown = TryGetValidTarget();
    if (!thrown) return Completed(Interrupted);
    currentTarget = thrown;
    thrown->SetInputEnabled(false);
    node->Get<GrabBehaviour>()->ForceClear(*thrown);
    thrown->Detach();
    thrown->StopBodyTweens();
    Launch(*thrown);
    HideThrowArc();
    Completed(Succeeded);
}

// No hop ends in the water, from where nobody could fetch it.
void ThrowBehaviour::Launch(ElementBehaviourManager& thrown) {
    const float seconds = flight.throwDuration / static_cast<float>(flight.bounces + 1);
    const Vec3 thrower = OnTheGround(Element().Position());
    Sequence& hops = thrown.AnimateBody();
    Vec3 start = thrown.Position();
    for (int hop = 0; hop <= flight.bounces; ++hop) {
        const Vec3 aim = start + throwDirection * std::ldexp(flight.throwDistance, -hop);
        const Vec3 end = Use<MoveActionController>().LastPointOnGround(hop == 0 ? thrower : start, aim);
        const float height = flight.throwHeight / static_cast<float>(hop + 1);
        const auto fly = [=, &thrown](float share) { thrown.SetPosition(OnArc(start, end, height, share)); };
        hops.Append({seconds, fly, ease::Linear})
            .Join(thrown.ScaleTo(1, 0.25f, ease::InQuad))
            .Call(Guarded(*this, [this, &thrown] {
                if (CheckForBreak(thrown)) thrown.StopBodyTweens();
            }));
        start = end;
    }
    hops.WhenDone(Guarded(*this, [this, &thrown] { Land(thrown); }));
}

void ThrowBehaviour::Land(ElementBehaviourManager& thrown) {
    thrown.SetInputEnabled(true);  // first, as a fetcher that stands right there switches it off again
    if (!Use<FetchActionController>().TryFindFetcher(thrown, Element())) ComeIntoSight(thrown);
}

bool ThrowBehaviour::CheckForBreak(ElementBehaviourManager& thrown) {
    const Ref<IBreakRequest> breakable = thrown.node->Get<IBreakRequest>();
    if (!breakable) return false;
    if (!thrown.Model().Is<IBrittle>()) return Use<BreakActionController>().TryFindBreaker(thrown);
    breakable->RequestBreak(thrown);
    return true;
}

}  // namespace Kelmo::Junior
