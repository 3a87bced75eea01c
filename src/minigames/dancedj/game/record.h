// A record on its way from its sleeve to the turntable: held, thrown, drawn there, and laid down.
#pragma once

#include "engine/physics/rigidbody.h"
#include "minigames/dancedj/game/audio_tour.h"

namespace Kelmo::App::DanceDJ {

enum class VinylMovePhase { Nothing, Grabbed, Initialized, MoveToHalfWay, MoveToEnd, MoveToEndDown, Done };

struct RecordRoute {
    Ref<Node> halfwayTarget;
    Ref<Node> EndTarget, EndTargetDown;  // above the turntable, and on it
};

class VinylMover : public Component {
    DESCRIBED
public:
    void Grabbed();
    void Release(const RecordRoute&, bool asClick);
    void Reset();

    bool CanScreenShake() const { return movePhase > VinylMovePhase::Nothing && movePhase < VinylMovePhase::MoveToEnd; }

    Event<> HalfwayTargetReached, landing, arrived;

private:
    static constexpr float maxForce = 10;
    static constexpr float outside = 8;  // so far from the halfway target, no screen shows it

    void OnPhysicsStep(float seconds) override;
    void Freeze(Vec3 moves, Vec3 turns);
    void FreezeToZLayer() { Freeze({1, 1, 0}, {0, 1, 0}); }

    void WaitUntilSlow(float seconds);
    void ComeBack();
    float MakeWayTowardsTarget(const Node&, float factor, float seconds);  // returns how far that was
    void RotateTowardsTarget(const Node&);
    void ArrivedHalfway();
    void ArrivedTopOfVinyl();
    void TweenTowardsEnd();
    void Arrived();

    Ref<Rigidbody> rigid;
    Ref<Node> vinyl;                 // what is seen of it
    float rotationAttractForce = 6;  // degrees a step
    float attractForce = 0.8f, forceIncreaseOverTime = 7, clickAttractNudge = 3;
    float slowThreshold = 4;

    RecordRoute route;
    VinylMovePhase movePhase = VinylMovePhase::Nothing;
    float releaseVelocity = 0, sinceRelease = 0;
    float currentForce = 0;
    Ref<Sequence> arrivedSequence;
};

// What the hand does to a record.
class InputReceptor : public BehaviourV2, public ContactHandler {
    DESCRIBED
public:
    void Grabbed(float dragZPos, Node& container);
    void Released(const RecordRoute&, bool asClick);
    void Reset();
    bool CanBeGrabbed() const { return !released; }

    Ref<VinylMover> mover;

private:
    void AfterAwake() override { audioController = node->GetAbove<AudioController>(); }
    void OnContactEnd(const Contact&) override;

    Weak<AudioController> audioController;
    bool released = false;
};

}  // namespace Kelmo::App::DanceDJ
