// The portrait of a user.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class UserAvatar : public Component {
    DESCRIBED
public:
    void ApplyModel(const Ref<Sprite>& sprite) { avatar->overrideSprite = sprite; }

private:
    Ref<Picture> avatar;
};

}  // namespace Kelmo
