#include "ui/buttons/chosen_row.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(ChosenRow, child<&T::pointer>())

void ChosenRow::Show(bool isChosen) {
    chosen = isChosen;
    const BevelSkinner& skinner = *node->Get<BevelSkinner>();
    const SkinModel& skin = *skinner.Skin();
    const BevelConfig& config = *skinner.Config();
    constexpr float pressedIn = -15;
    const float height = isChosen ? pressedIn : config.bevelHeight;
    node->Get<ISelectableBevel>()->Heights().normal = height;
    const Ref<RoundBevelEffect> bevel = node->Get<RoundBevelEffect>();
    bevel->SetBevelDistance(height);
    shade = skin.VeryDark();
    node->Get<Picture>()->color = isChosen ? skin.PrimaryDark() : Color();
    pointer->SetActive(isChosen);
    pointer->Get<Picture>()->color = skin.PrimaryDark();
}

void ChosenRow::OnLateUpdate(float) {
    if (chosen) node->Get<RoundBevelEffect>()->SetCarveColor(shade);
}

}  // namespace Kelmo
