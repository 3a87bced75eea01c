// Pictures that take their colour from a skin.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/skin_builder.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

// A panel: PanelImage skin=azure:Light
class PanelImage : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel();
    void ApplyModel(const std::string& skinCode, bool useNewcolors);
    void ApplyModel(const Skin&);
    void ApplyModel(ESkinColor, const std::string& skinCode);
    const Ref<Picture>& Image() const { return panelImage; }

private:
    void AfterAwake() override;
    void OnEnabled() override { ApplyModel(); }

    Ref<SkinSetData> skinSetData;
    Ref<Picture> panelImage;  // that of its own node, unless told otherwise
    Skin skin;
    std::string skinCode;  // counts where there is no skin:
    bool useTone = false;  // its colour `tone` in place of that for panels
    ESkinColor tone = ESkinColor::Light;
};

// Follows a SkinBuilder, and shows whether its button can be pressed.
class SkinableImageController : public Component, public ISkinable {
    DESCRIBED
public:
    void ApplySkin(const Ref<SkinModel>&, bool enabled) override;
    void SetDefaultSkin() { Paint(&SkinModel::button); }
    void SetDisabledSkin() { Paint(&SkinModel::button_disabled); }
    void SetDownSkin() { Paint(&SkinModel::button_down); }

private:
    void OnStarted() override {
        if (!current) ApplySkin(skin, true);  // the builder may have been faster
    }
    void Paint(Color SkinModel::*);

    Ref<SkinModel> skin;  // where the builder has none
    Ref<SkinModel> current;
    Ref<Picture> img;
};

}  // namespace Kelmo
