// The child's name and face, above its pages.
#pragma once

#include "account/users/user_manager.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/images/content_image.h"

namespace Kelmo {

class ChildGreeting : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { Show(users->LoggedinUser()); }
    void OnResized() override { MakeRoomForName(); }
    void Show(const Ref<BaseUser>&);
    void MakeRoomForName();

    Ref<IUserManager> users;
    Ref<Babel> babel;
    Ref<Node> plate;
    Ref<Text> name;
    Ref<ContentImage> avatar;
};

}  // namespace Kelmo
