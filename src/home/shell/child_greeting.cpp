#include "home/shell/child_greeting.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ChildGreeting,
    inject<&T::users, &T::babel>(), child<&T::name>(), child<&T::avatar>(),
    on<&T::Show>(UserSignals::model_CurrentUserChanged, UserSignals::cmd_AvatarChange))

void ChildGreeting::Show(const Ref<BaseUser>& user) {
    if (!user) return;
    name->text = babel->GetText("Hi {0}!", user->display_name);
    avatar->ApplyModel(user->AvatarImageUrl());
}

}  // namespace Kelmo
