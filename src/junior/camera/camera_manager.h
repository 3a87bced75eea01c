// Gives the scene's camera the rig of the mode that the CameraController asks for. A rig is a virtual camera with a
// position composer and a CameraModeBinding; world_cameras.ui has those of the islands.
#pragma once

#include "engine/world/camera_rig.h"
#include "engine/world/world_camera.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

class CameraModeBinding : public Component {
    DESCRIBED
public:
    CameraModes Mode = CameraModes::PlayMode;
};

class CameraManager : public JuniorComponent {
    DESCRIBED
    struct CameraRig {
        Ref<Engine::VirtualCamera> VirtualCamera;
        Ref<Engine::PositionComposer> PositionComposer;
        float BaseCameraDistance;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

    void AddRig(const CameraModeBinding&);
    void ChangeMode(CameraModes);
    void Activate(const CameraRig&, bool instant);
    void ShowWorldBehindGame(bool shown);

    Ref<WorldCamera> camera;
    float farther = 1;  // than the rigs say
    std::map<CameraModes, CameraRig> cameraMap;
    CameraModes currentMode = CameraModes::PlayMode;
};

// What the rigs follow: the ground under the main character, so that they do not leap and fall with it.
class CameraTarget : public JuniorComponent {
    DESCRIBED
    void OnLateUpdate(float) override;

    float share = 1;  // of its way from the origin
};

// Pins a rig's height and depth, which leaves it to move sideways.
class LockCamera : public Component, public CameraExtension {
    DESCRIBED
    void AfterBody(Vec3& place) override;

    float m_ZPosition = 10, m_YPosition = 10;
};

// Steps back in a narrow window, where the child could see neither the posters nor the way out.
class RoomOverview : public JuniorComponent, public CameraExtension {
    DESCRIBED
    void AfterBody(Vec3& place) override;

    float width = 16;  // of what has to be seen
};

// Puts a rig over the middle of the island, and so far away that the child sees every field that it can choose.
class IslandOverview : public JuniorComponent, public CameraExtension {
    DESCRIBED
    void AfterBody(Vec3& place) override;
};

}  // namespace Kelmo::Junior
