// Paints the tile on its node from a skin: raised, pressed or disabled.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/effects/round_bevel_effect.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

class BevelConfig : public Asset {
    DESCRIBED
public:
    float cornerRadius = 15;
    int cornerDivisions = 5;
    float bevelHeight = 18;
    float bevelPressedHeight = -15;
    float bevelDisabledHeight = 0;
    float bevelToggleOnHeight = 6;
};

// Between which a widget moves its face.
struct FaceHeights {
    float normal = 18, pressed = -15, disabled = 0;
};

class ISelectableBevel {
public:
    virtual ~ISelectableBevel() = default;
    virtual FaceHeights& Heights() = 0;
};

class BevelSkinner : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& skin_code) { ApplyModel(skinSet->NameToSkin(skin_code)); }
    void ApplyModel(const Ref<SkinModel>&);
    void SetPanelSkin(const std::string& skin_code) { panelSkin = skinSet->NameToSkin(skin_code); }
    void SetPanelSkin(const Ref<SkinModel>&);  // of what lies behind the tile

    void SetDown(bool);
    void SetDisabled(bool);
    Event<bool> onDown;  // for what stands on the tile, when that has changed
    const Ref<SkinModel>& Skin() const { return skin; }
    const Ref<BevelConfig>& Config() const { return config; }
    const Ref<Graphic>& Image() const { return image; }
    void ApplyConfig();
    void ApplySkin();  // anew, after its skin has changed

private:
    void AfterAwake() override;
    void OnStarted() override { ApplySkin(); }
    void ApplyPanelColors();

    Ref<SkinSetData> skinSet;
    Ref<Graphic> image;  // these two are those of its own node, unless told otherwise
    Ref<RoundBevelEffect> bevelEffect;
    Ref<SkinModel> panelSkin, skin;
    Ref<BevelConfig> config;

    bool usePanelColorAsButtonColor = false;
    bool useAlternativeColorSet = false;  // in place of the panel's colour:
    ESkinColor alternativeColorSet = ESkinColor::Light;
    bool enableDownColor = true;
    bool down = false, disabled = false;
};

}  // namespace Kelmo
