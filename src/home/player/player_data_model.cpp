#include "home/player/player_data_model.h"
#include "core/signals/user_signals.h"

namespace Kelmo {

DESCRIBE(PlayerDataModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::xp_level, &T::total_xp, &T::xp_level_min, &T::xp_level_max, &T::total_coins, &T::total_gems>(),
    json<&T::gems_enabled, &T::show_gem_animation, &T::collected_gems_href, &T::gems_tooltip>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    tells<&T::ProvideSpec>())

float PlayerDataModel::NextLevelProgress() const {
    const int length = xp_level_max - xp_level_min;
    return length == 0 ? 0 : static_cast<float>(total_xp - xp_level_min) / static_cast<float>(length);
}

void PlayerDataModel::UpdateTotalCoins(int totalCoins) {
    total_coins = totalCoins;
    TellAll();
}

void PlayerDataModel::WhenUserChanged(const Ref<BaseUser>& user) {
    if (!user) return;
    xp_level = user->xp_level;
    total_xp = user->total_xp;
    total_coins = user->total_coins;
}

}  // namespace Kelmo
