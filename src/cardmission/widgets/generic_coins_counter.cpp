#include "cardmission/widgets/generic_coins_counter.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(GenericCoinsCounter, inject<&T::skinSet>(), child<&T::coinIcon>("icon_coin"), child<&T::coinText>("amount"))

void GenericCoinsCounter::ApplyModel(std::string text, const std::string& skin_code) {
    coinText->text = std::move(text);
    if (!skin_code.empty()) coinText->color = skinSet->NameToSkin(skin_code)->VeryDark();
}

}  // namespace Kelmo::App::CardMission
