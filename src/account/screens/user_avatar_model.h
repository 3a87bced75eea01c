// An avatar that a user can choose.
#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

struct UserAvatarModel {
    std::string avatar_id, avatar_url;
    Ref<Sprite> sprite;
    Ref<ButtonModel> buttonModel;
};

}  // namespace Kelmo
