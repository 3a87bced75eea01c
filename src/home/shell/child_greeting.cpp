#include "home/shell/child_greeting.h"
#include "core/signals/user_signals.h"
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

// As wide as the name needs, and as the header has room beside its keys. After that, the letters become smaller.
void ChildGreeting::MakeRoomForName() {
    constexpr float margins = 60, least = 300, most = 760, besidePlate = 780;
    const float needed = name->PreferredSize().x + margins;
    const float room = std::clamp(node->RealSize().x - besidePlate, least, most);
    plate->size.x = std::clamp(needed, least, room);
}

}  // namespace Kelmo
