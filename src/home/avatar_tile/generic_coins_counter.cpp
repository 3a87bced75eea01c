#include "home/avatar_tile/generic_coins_counter.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GenericCoinsCounter, inject<&T::skinSet>(), property<&T::coinIcon, &T::txtCoins>())

void GenericCoinsCounter::ApplyModel(const std::string& coins, const std::string& skin_code) {
    if (!txtCoins) return;
    txtCoins->text = coins;
    if (!skin_code.empty()) txtCoins->color = skinSet->NameToSkin(skin_code)->button_text;
}

}  // namespace Kelmo
