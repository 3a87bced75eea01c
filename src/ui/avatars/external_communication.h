// What a page that embeds the avatar viewer can ask of it.
#pragma once

#include "engine/world/world_camera.h"
#include "ui/avatars/avatar_3d_controller.h"

namespace Kelmo::Essentials3D {

class ExternalCommunication : public Component {
    DESCRIBED
public:
    void SetAvatar(const std::string& name);
    void EnableInputRotation(bool on) { avatarSelector->EnableRotation(on); }
    void SetAnimation(const std::string& nameOrNumber);
    void SetScale(float);
    void SetYRotation(int degrees);
    void EnableCamera(bool on) { mainCamera->SetEnabled(on); }
    void SetCameraPosition(const std::string& json);  // {"x": 0, "y": 1, "z": -4}
    void SetCameraRotation(const std::string& json);

private:
    Ref<Avatar3DController> avatarSelector;
    Ref<WorldCamera> mainCamera;
    Ref<Node> avatarModel;
};

}  // namespace Kelmo::Essentials3D
