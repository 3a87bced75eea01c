// An avatar at its largest: a figure that the child can spin, or else a picture. Its template is avatar_view.
#pragma once

#include "ui/avatars/avatar_3d_controller.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Avatars {

struct AvatarUIModel {
    std::string avatar_name;  // empty for a picture
    std::string avatar_url;
    std::string image_url_hq;

    const std::string& ImageHighRes() const { return image_url_hq.empty() ? avatar_url : image_url_hq; }
};

class AvatarUI : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const AvatarUIModel&);
    void SetAnimation(EAvatarAnimation);

    bool IsAvatar3dVisible() const { return isAvatar3dVisible; }
    const Ref<Kelmo::Avatar3DController>& Avatar3DController() const { return avatar3DController; }

private:
    void OnDisabled() override { model.reset(); }
    void Place(Node& avatar);

    Ref<ContentImage> avatarImage;
    Ref<Kelmo::Avatar3DController> avatar3DController;
    float avatar3dScale = 1;
    Ref<Node> container;

    std::optional<AvatarUIModel> model;
    bool isAvatar3dVisible = false;
};

}  // namespace Kelmo::App::Avatars
