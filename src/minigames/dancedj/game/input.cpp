#include "minigames/dancedj/game/input.h"

#include "engine/physics/physics.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(InteractionTypeDetector)
DESCRIBE(InputDetector,
    property<&T::halfwayTarget, &T::endTarget, &T::endTargetDown>(),
    property<&T::camera, &T::cameraMover, &T::boundingController>())
DESCRIBE(InputController,
    property<&T::camera, &T::grabPoint, &T::grabJoint, &T::detector, &T::typeDetector, &T::dragZPosition>())

void InteractionTypeDetector::StartDetecting() {
    interactionMeasureTiming = 0;
    isDetecting = true;
}

bool InteractionTypeDetector::IsInteractionIsJustAClick() {
    const Pointer& finger = node->stage.pointers.First();
    const float risen = (finger.position.y - finger.pressedAt.y) * node->stage.screen.PixelsPerUnit();
    return std::exchange(isDetecting, false) && risen <= dragMovementThreshold &&
           interactionMeasureTiming <= dragTimingThreshold;
}

// ---- what is under the finger ----

void InputDetector::Detect() {
    if (IsConnected()) return;
    const Ray ray = camera->RayAt(node->stage.pointers.First().position);
    const std::optional<Hit> hit = Physics::Of(*node)->Pick(ray, camera->far, {LayerMask::Of(Layer())});
    if (!hit) return;
    const Node& touched = *hit->collider->node;
    if (const Ref<InputReceptor> record = touched.GetAbove<InputReceptor>()) SetReceptive(record);
    if (const Ref<ReplayAudioButton> button = touched.GetAbove<ReplayAudioButton>()) button->Pressed();
}

void InputDetector::SetReceptive(const Ref<InputReceptor>& receptor) {
    if (!receptor->CanBeGrabbed()) return;
    _danceDjReceptive = {receptor, receptor->node->StagePosition().z - camera->node->StagePosition().z};
    DetectedReceptor(_danceDjReceptive);
    receptor->mover->HalfwayTargetReached.Remove(*this);
    receptor->mover->HalfwayTargetReached.Add(*this, [this] { OnHalfwayTarget(); });
    boundingController->EnableAllBounds();
}

void InputDetector::EndDetect(bool wasClick) {
    if (!IsConnected()) return;
    ReleaseReceptor(_danceDjReceptive);
    _danceDjReceptive.selected->Released({halfwayTarget, endTarget, endTargetDown}, wasClick);
    UnsetReceptive();
}

void InputDetector::OnHalfwayTarget() {
    cameraMover->MoveCameraUpwards();
    boundingController->DisableAllBounds();
}

// ---- the finger ----

void InputController::OnEnabled() {
    detector->DetectedReceptor.Add(*this, [this](const DanceDJReceptive& record) { DetectedHit(record); });
}

void InputController::OnDisabled() {
    if (!detector || !grabJoint) return;
    detector->DetectedReceptor.Remove(*this);
    detector->UnsetReceptive();
    grabJoint->connected = nullptr;
}

// A record can also be taken by sliding onto it.
void InputController::OnUpdate(float) {
    const Pointer& finger = node->stage.pointers.First();
    if (active && finger.wentDown) typeDetector->StartDetecting();
    if (active && (finger.isDown || finger.wentDown) && GameView::IsUnder(finger)) detector->Detect();
    if (finger.isDown) return;
    detector->EndDetect(typeDetector->IsInteractionIsJustAClick());
    grabJoint->connected = nullptr;
}

void InputController::OnPhysicsStep(float) {
    if (detector->IsConnected()) grabPoint->MoveTo(WorldMousePos(activeReceptor.cameraDistance));
}

void InputController::DetectedHit(const DanceDJReceptive& record) {
    active = false;
    activeReceptor = record;
    record.selected->Grabbed(dragZPosition, *node);
    grabPoint->node->SetStagePosition(WorldMousePos(record.cameraDistance));
    grabJoint->connected = record.selected->node->Get<Rigidbody>();
}

Vec3 InputController::WorldMousePos(float depth) const {
    const Vec2 inside = Vec2{margin, margin} / node->stage.screen.pixels;
    const Vec2 finger = camera->StageToViewport(node->stage.pointers.First().position);
    return camera->ViewportToWorld(
        {std::clamp(finger.x, inside.x, 1 - inside.x), std::clamp(finger.y, inside.y, 1 - inside.y), depth});
}

}  // namespace Kelmo::App::DanceDJ
