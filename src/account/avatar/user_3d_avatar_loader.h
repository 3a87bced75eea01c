// Keeps the avatar of the current user on its node.
#pragma once

#include "account/users/base_user.h"
#include "ui/avatars/avatar_3d_controller.h"

namespace Kelmo {

class User3DAvatarLoader : public BehaviourV2 {
    DESCRIBED
    void ListenToBaseUser(const Ref<BaseUser>&);
    void AvatarLoaded(const Ref<Node>& instance);

    Ref<Avatar3DController> avatar3DController;
    Ref<Node> stand;  // where the figure is put, if not on this node
    EAvatarAnimation defaultAnimation = EAvatarAnimation::Idle;
    std::string shownName;
};

}  // namespace Kelmo
