// Which way the child looks at the world. Anybody may ask for a mode; the scene's CameraManager follows.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

enum class CameraModes { PlayMode, BuildMode, AreaSelectMode, SignpostMode, FocusOnElementMode, MivoHouse };

struct CameraSettings {
    CameraModes Mode;
    Vec3 Rotation;
    bool Instant;
};

class CameraController : public Service {
public:
    using Service::Service;

    static constexpr float TransitionDuration = 1.5f, focusTime = 2.5f;
    static constexpr auto TransitionEase = ease::InOutSine;

    void ChangeCameraToPlayMode() { SetCurrentCameraMode(CameraModes::PlayMode); }
    void ChangeCameraToBuildMode() { SetCurrentCameraMode(CameraModes::BuildMode); }
    void ChangeCameraToAreaSelectionMode() { SetCurrentCameraMode(CameraModes::AreaSelectMode); }
    void ChangeCameraToMivosHouse() { SetCurrentCameraMode(CameraModes::MivoHouse); }

    // These leave the camera alone while the child chooses an area.
    void RequestCameraToPlayMode();  // and while it is in focus
    void RequestCameraToSignPostMode(Node& signpost);
    void RequestCameraToFocusOnElementMode(Node& focusTarget, float seconds = focusTime);  // touches are off meanwhile

    CameraModes GetCurrentCameraMode() const { return currentCameraMode; }
    void SetCurrentCameraMode(CameraModes);
    const Ref<Node>& Target() const { return target; }  // of the sign post and focus modes
    void NotifyRotation(const CameraSettings&);

    Event<CameraModes> OnCameraModeTransitionRequested;  // only of real changes
    Event<const CameraSettings&> OnCameraRotationRequested;

private:
    void OnLoaded() override;

    CameraModes currentCameraMode = CameraModes::PlayMode;
    Ref<Sequence> focusSequence;
    Ref<Node> target;
};

// Leans its node back as far as the camera looks down, so that a flat picture faces it.
class CameraRotationMatcher : public JuniorComponent {
    DESCRIBED
    void OnEnabled() override;
    void Follow(const CameraSettings&);

    Ref<Sequence> turn;
};

}  // namespace Kelmo::Junior
