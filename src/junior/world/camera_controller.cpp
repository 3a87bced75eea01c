/*
 * Holds the one current camera mode and announces its changes, while the requests decide by that
 * mode whether they may go through. A focus also switches touches off and ends itself with a timed
 * sequence. The rotation comes back through NotifyRotation, which tells the matchers that are on
 * and stores the angle for those that are enabled later.
 */
#include "junior/world/camera_controller.h"
#include "core/utilities/extensions.h"
#include "junior/common/app_controller.h"
#include "junior/world/area_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

using enum CameraModes;

void CameraController::OnLoaded() {
    Use<AreaController>().OnAreaSelectionModeActive.Add(*this, [this] { ChangeCameraToAreaSelectionMode(); });
}

void CameraController::SetCurrentCameraMode(CameraModes mode) {
    // The new mode is stored before the event goes out, so a listener that asks for the current
    // mode gets the new one.
    if (std::exchange(currentCameraMode, mode) != mode) OnCameraModeTransitionRequested(mode);
}

void CameraController::RequestCameraToPlayMode() {
    if (currentCameraMode != AreaSelectMode && currentCameraMode != FocusOnElementMode) ChangeCameraToPlayMode();
}

void CameraController::RequestCameraToSignPostMode(Node& signpost) {
    if (currentCameraMode == AreaSelectMode) return;
    // Set before the mode, so that listeners to the change already find the new target. If the
    // mode is the same, the target changes without an event.
    target = signpost;
    SetCurrentCameraMode(SignpostMode);
}

void CameraController::RequestCameraToFocusOnElementMode(Node& focusTarget, float seconds) {
    if (currentCameraMode == AreaSelectMode) return;
    target = focusTarget;
    SetCurrentCameraMode(FocusOnElementMode);
    Use<AppController>().ToggleEventSystem(false);
    // A second focus must end the first one's timer, which would otherwise return to play mode and
    // turn touches on too early.
    SafeKill(focusSequence);
    focusSequence = Animate().Wait(TransitionDuration + seconds).Call([this] {
        // Not RequestCameraToPlayMode, which does nothing while an element is in focus.
        ChangeCameraToPlayMode();
        Use<AppController>().ToggleEventSystem(true);
    });
}

void CameraController::NotifyRotation(const CameraSettings& settings) {
    OnCameraRotationRequested(settings);
    Use<WorldReferenceController>().SetAngle(settings.Rotation.x);
}

// ---- pictures that face it ----

DESCRIBE(CameraRotationMatcher, extends<Component>())

void CameraRotationMatcher::OnEnabled() {
    Use<CameraController>().OnCameraRotationRequested.Add(WhileOn(), [this](const CameraSettings& to) { Follow(to); });
    // Rotations announced while the node was off have been missed, so it takes the stored angle at
    // once, without a turn.
    node->rotation = {Use<WorldReferenceController>().CurrentAngle(), 0, 0};
}

void CameraRotationMatcher::Follow(const CameraSettings& settings) {
    // An unfinished turn would keep writing to the same rotation, even over an instant one.
    SafeKill(turn);
    if (settings.Instant) {
        node->rotation = settings.Rotation;
        return;
    }
    turn = Animate(EndsWhen::SwitchedOff)
               .Append(To<&Node::rotation>(*node, settings.Rotation, CameraController::TransitionDuration,
                                           CameraController::TransitionEase));
}

}  // namespace Kelmo::Junior
