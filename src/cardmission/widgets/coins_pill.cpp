#include "cardmission/widgets/coins_pill.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CoinsPill, inject<&T::skinSet>(), child<&T::coinIcon>("icon_coin"), child<&T::coinText>("amount"))

void CoinsPill::ApplyModel(std::string text, const std::string& skin_code) {
    coinText->text = std::move(text);
    if (!skin_code.empty()) coinText->color = skinSet->NameToSkin(skin_code)->VeryDark();
}

}  // namespace Kelmo::App::CardMission
