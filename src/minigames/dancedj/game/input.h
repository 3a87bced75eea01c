// The finger in the booth: it takes one record for each question, drags it on a joint and lets it go.
#pragma once

#include "engine/physics/joint.h"
#include "minigames/dancedj/game/camera_rig.h"
#include "minigames/dancedj/game/record.h"

namespace Kelmo::App::DanceDJ {

// The record that is held.
struct DanceDJReceptive {
    Ref<InputReceptor> selected;
    float cameraDistance = 0;
};

// Tells a tap from a throw.
class InteractionTypeDetector : public Component {
    DESCRIBED
public:
    void StartDetecting();
    void StopTiming() { isDetecting = false; }
    bool IsInteractionIsJustAClick();

private:
    static constexpr float dragTimingThreshold = 0.1f, dragMovementThreshold = 0.5f;  // seconds, and pixels upwards

    void OnUpdate(float seconds) override { interactionMeasureTiming += isDetecting ? seconds : 0; }

    bool isDetecting = false;
    float interactionMeasureTiming = 0;
};

// Finds what is under the finger.
class InputDetector : public Component {
    DESCRIBED
public:
    void Detect();
    void EndDetect(bool wasClick);
    void UnsetReceptive() { _danceDjReceptive = {}; }
    bool IsConnected() const { return bool(_danceDjReceptive.selected); }

    Event<const DanceDJReceptive&> DetectedReceptor, ReleaseReceptor;

private:
    void SetReceptive(const Ref<InputReceptor>&);
    void OnHalfwayTarget();

    Ref<Node> halfwayTarget, endTarget, endTargetDown;
    Ref<WorldCamera> camera;
    Ref<CameraMoveController> cameraMover;
    Ref<BounceBoundingController> boundingController;
    DanceDJReceptive _danceDjReceptive;
};

class InputController : public Component {
    DESCRIBED
public:
    void MakeActive() { active = true; }
    void Deactivate() { active = false; }
    float DragZPosition() const { return dragZPosition; }

private:
    static constexpr float margin = 60;  // pixels that a record is held from the edges

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;
    void OnPhysicsStep(float) override;

    void DetectedHit(const DanceDJReceptive&);
    Vec3 WorldMousePos(float depth) const;

    Ref<WorldCamera> camera;
    Ref<Rigidbody> grabPoint;
    Ref<Joint> grabJoint;
    Ref<InputDetector> detector;
    Ref<InteractionTypeDetector> typeDetector;
    float dragZPosition = -0.4f;

    DanceDJReceptive activeReceptor;
    bool active = true;
};

}  // namespace Kelmo::App::DanceDJ
