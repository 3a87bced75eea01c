#include "minigames/dancedj/game/record.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(VinylMover,
    property<&T::rigid, &T::vinyl, &T::rotationAttractForce, &T::attractForce, &T::forceIncreaseOverTime>(),
    property<&T::clickAttractNudge, &T::slowThreshold>())
DESCRIBE(InputReceptor, property<&T::mover>())

void VinylMover::Grabbed() {
    movePhase = VinylMovePhase::Grabbed;
    rigid->settings.isKinematic = false;
    rigid->settings.isFast = true;
    FreezeToZLayer();
}

void VinylMover::Release(const RecordRoute& way, bool asClick) {
    route = way;
    currentForce = asClick ? clickAttractNudge : attractForce;
    releaseVelocity = rigid->Velocity().Length();
    sinceRelease = 0;
    movePhase = VinylMovePhase::Initialized;
}

void VinylMover::Reset() {
    movePhase = VinylMovePhase::Nothing;
    SafeKill(arrivedSequence);
    vinyl->rotation = {};
}

void VinylMover::Freeze(Vec3 moves, Vec3 turns) {
    rigid->settings.moves = moves;
    rigid->settings.turns = turns;
}

// ---- the flight ----

void VinylMover::OnPhysicsStep(float seconds) {
    switch (movePhase) {
        case VinylMovePhase::Initialized: return WaitUntilSlow(seconds);
        case VinylMovePhase::MoveToHalfWay:
            if (MakeWayTowardsTarget(*route.halfwayTarget, 1, seconds) <= 0.3f) ArrivedHalfway();
            return;
        case VinylMovePhase::MoveToEnd:
            RotateTowardsTarget(*route.EndTarget);
            if (MakeWayTowardsTarget(*route.EndTarget, 6, seconds) <= 1) ArrivedTopOfVinyl();
            return;
        case VinylMovePhase::MoveToEndDown: return TweenTowardsEnd();
        default: return;
    }
}

// One that was let go lying on the lower edge never changes its speed, and must not stay there. Nor may one that
// bounces on and on.
void VinylMover::WaitUntilSlow(float seconds) {
    constexpr float patience = 2;
    sinceRelease += seconds;
    const float speed = rigid->Velocity().Length();
    const bool isUnderWay = speed > slowThreshold || (std::abs(speed - releaseVelocity) < 1e-5f && sinceRelease < 0.2f);
    const bool isOutside = !((node->StagePosition() - route.halfwayTarget->StagePosition()).Length() < outside);
    if (isUnderWay && !isOutside && sinceRelease < patience) return;
    if (isOutside) ComeBack();
    rigid->settings.gravityScale = 0;
    Freeze({1, 1, 1}, {0, 1, 0});
    movePhase = VinylMovePhase::MoveToHalfWay;
}

// A hard fling takes it through a wall, which would stop it on its way back.
void VinylMover::ComeBack() {
    rigid->SetVelocity({});
    rigid->SetAngularVelocity({});
    rigid->settings.isKinematic = true;
    node->SetStagePosition(route.halfwayTarget->StagePosition() - Vec3{0, outside});
}

float VinylMover::MakeWayTowardsTarget(const Node& target, float factor, float seconds) {
    const Vec3 place = node->StagePosition(), way = target.StagePosition() - place;
    currentForce = std::min(currentForce + forceIncreaseOverTime * seconds, maxForce);
    rigid->MoveTo(place + way.Normalized() * (currentForce * seconds * factor));
    return way.Length();
}

void VinylMover::RotateTowardsTarget(const Node& target) {
    node->SetStageRotation(TurnedTowards(node->StageRotation(), target.StageRotation(), rotationAttractForce));
}

void VinylMover::ArrivedHalfway() {
    currentForce = attractForce;
    Freeze({1, 1, 1}, {1, 1, 1});
    rigid->SetVelocity({});
    rigid->SetAngularVelocity({});
    movePhase = VinylMovePhase::MoveToEnd;
    HalfwayTargetReached();
}

void VinylMover::ArrivedTopOfVinyl() {
    rigid->settings.isKinematic = true;
    movePhase = VinylMovePhase::MoveToEndDown;
}

void VinylMover::TweenTowardsEnd() {
    movePhase = VinylMovePhase::Done;
    const Node& end = *route.EndTargetDown;
    arrivedSequence = Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::StageRotation, &Node::SetStageRotation>(*node, end.StageRotation(), 0.15f))
        .Join(To<&Node::StagePosition, &Node::SetStagePosition>(*node, end.StagePosition(), 0.3f))
        .Join(To<&Node::scale>(*node, {1, 1, 1}, 0.3f))  // on a wide screen, its sleeve has made it larger
        .Insert(0.55f, [this] { Arrived(); });
    landing();
}

void VinylMover::Arrived() {
    arrivedSequence = Animate(EndsWhen::SwitchedOff)
        .Append(By<&Node::rotation, &Vec3::z>(*vinyl, -360, 20, ease::Linear))
        .Repeat();
    arrived();
}

// ---- the hand ----

void InputReceptor::Grabbed(float dragZPos, Node& container) {
    mover->Grabbed();
    node->MoveTo(container);
    node->depth = dragZPos;
    audioController.Lock()->PlayPickupSound();
    bus->Publish(SignalsDanceDJ::cmd_Spotlight_Interrupt);
}

void InputReceptor::Released(const RecordRoute& route, bool asClick) {
    if (!asClick) audioController.Lock()->PlayRecordThrow();
    mover->Release(route, asClick);
    released = true;
}

void InputReceptor::Reset() {
    released = false;
    mover->Reset();
}

void InputReceptor::OnContactEnd(const Contact&) {
    if (released) audioController.Lock()->PlayRecordBump();
}

}  // namespace Kelmo::App::DanceDJ
