#include "ui/skins/bevel_skinner.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "ui/effects/dynamic_corners.h"

namespace Kelmo {

DESCRIBE(BevelConfig,
    json<&T::cornerRadius, &T::cornerDivisions>(),
    json<&T::bevelHeight, &T::bevelPressedHeight, &T::bevelDisabledHeight, &T::bevelToggleOnHeight>())
DESCRIBE(BevelSkinner,
    inject<&T::skinSet>(),
    property<&T::image, &T::bevelEffect, &T::panelSkin, &T::skin, &T::config>(),
    property<&T::usePanelColorAsButtonColor, &T::useAlternativeColorSet, &T::alternativeColorSet>(),
    property<&T::enableDownColor>())

void BevelSkinner::AfterAwake() {
    if (!image) image = node->Get<Graphic>();
    if (!bevelEffect) bevelEffect = node->Get<RoundBevelEffect>();
    if (config) ApplyConfig();
}

void BevelSkinner::ApplyModel(const Ref<SkinModel>& model) {
    skin = model;
    ApplySkin();
}

void BevelSkinner::SetPanelSkin(const Ref<SkinModel>& model) {
    panelSkin = model;
    if (panelSkin) bevelEffect->SetCarveColor(panelSkin->bevel);
}

void BevelSkinner::SetDown(bool on) {
    const bool isNew = std::exchange(down, on) != on;
    ApplySkin();
    if (isNew) onDown(on);
}

void BevelSkinner::SetDisabled(bool on) {
    disabled = on;
    ApplySkin();
}

void BevelSkinner::ApplyConfig() {
    if (!config) config = Make<BevelConfig>();
    const Ref<DynamicCorners> corners = bevelEffect->node->Get<DynamicCorners>();
    if (!corners || !corners->IsRunning()) bevelEffect->SetRadius(config->cornerRadius);
    bevelEffect->SetDivisions(config->cornerDivisions);
    if (const Ref<ISelectableBevel> widget = node->Get<ISelectableBevel>())
        widget->Heights() = {config->bevelHeight, config->bevelPressedHeight, config->bevelDisabledHeight};
}

void BevelSkinner::ApplySkin() {
    if (!skin) return;
    const SkinModel& panel = panelSkin ? *panelSkin : *skin;
    bevelEffect->SetCarveColor(down ? panel.PrimaryDark() : panel.bevel);
    if (usePanelColorAsButtonColor && !disabled && skin->panel != Color()) return ApplyPanelColors();
    image->color = disabled ? skin->button_disabled : down && enableDownColor ? skin->button_down : skin->button;
    bevelEffect->SetBevelColor(disabled ? skin->button_disabled_bevel : down ? skin->PrimaryDark() : skin->bevel);
}

void BevelSkinner::ApplyPanelColors() {
    image->color = useAlternativeColorSet ? (*skin)[alternativeColorSet] : skin->panel;
    if (down && enableDownColor) image->color = skin->button_down;
    bevelEffect->SetBevelColor(down ? skin->button : skin->PrimaryDark());
}

}  // namespace Kelmo
