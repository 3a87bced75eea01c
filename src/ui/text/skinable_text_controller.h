// Colours a text with the button colours of a skin.
#pragma once

#include "engine/text/text.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class SkinableTextController : public Component, public ISkinable {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>&, bool enabled) override;  // null is its own skin
    void SetDefaultSkin() { SetColor(&SkinModel::button_text); }
    void SetDisabledSkin() { SetColor(&SkinModel::button_disabled_text); }
    void SetDownSkin() { SetColor(&SkinModel::button_down_text); }

private:
    void OnStarted() override { SetDefaultSkin(); }
    void SetColor(Color SkinModel::*color);

    Ref<SkinModel> skin;
    Ref<Text> text;
    Ref<SkinModel> _skin;  // the one in use
};

}  // namespace Kelmo
