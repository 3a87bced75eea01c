#include "account/avatar/user_3d_avatar_loader.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(User3DAvatarLoader,
    property<&T::avatar3DController, &T::stand, &T::defaultAnimation>(),
    on<&T::ListenToBaseUser>(UserSignals::model_CurrentUser))

// The user is told again whenever this is switched on, which is no reason for the figure to vanish and come back.
void User3DAvatarLoader::ListenToBaseUser(const Ref<BaseUser>& user) {
    const std::string name = user ? user->avatar_3d_name : AssetAddressSelector::defaultAvatar;
    if (std::exchange(shownName, name) == name && avatar3DController->ActiveAvatar())
        return AvatarLoaded(avatar3DController->ActiveAvatar());
    avatar3DController->UnloadAvatar();
    const auto loaded = Guarded(*this, [this](const Ref<Node>& instance) { AvatarLoaded(instance); });
    avatar3DController->SetAvatarOrDefault(name, loaded, stand ? *stand : *node, defaultAnimation);
}

void User3DAvatarLoader::AvatarLoaded(const Ref<Node>&) { bus->Publish(Signals3DEssentials::cmd_model_loaded, true); }

}  // namespace Kelmo
