#include "home/shell/child_greeting.h"
#include "core/signals/user_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(ChildGreeting,
    inject<&T::users, &T::babel>(), child<&T::plate>(), child<&T::name>(), child<&T::avatar>(),
    on<&T::Show>(UserSignals::model_CurrentUserChanged, UserSignals::cmd_AvatarChange))

void ChildGreeting::Show(const Ref<BaseUser>& user) {
    if (!user) return;
    name->text = babel->GetText("Hi {0}!", user->display_name);
    MakeRoomForName();
    avatar->ApplyModel(user->AvatarImageUrl());
}

// Only a wide screen has some beside the plate. Elsewhere, the letters of a long name are smaller.
void ChildGreeting::MakeRoomForName() {
    constexpr float margins = 60, least = 300, most = 760;
    const float needed = name->PreferredSize().x + margins;
    plate->size.x = WideScreen::Is(*node) ? std::clamp(needed, least, most) : least;
}

}  // namespace Kelmo
