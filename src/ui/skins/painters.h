// Small components that give the picture or text on their node its colour.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo {

// The colour of the current age segment: ColorSegmentation colors=kelmo_*:VeryDark
class ColorSegmentation : public BehaviourV2 {
    DESCRIBED
public:
    void ApplySegment();
    void OnImageSetChanged();

private:
    void OnEnabled() override { ApplySegment(); }

    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> colors;
};

// One colour of one skin: GraphicSkin skin=azure:Dark
class GraphicSkin : public Component {
    DESCRIBED
public:
    void ApplyModel(const Skin&);

private:
    void OnStarted() override { ApplyModel(skin); }

    Ref<Graphic> graphic;  // that of its own node, unless told otherwise
    Skin skin;
};

// The colour that a skin has for panels.
class Skinner : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& skin_code) { ApplyModel(skinSet->NameToSkin(skin_code)); }
    void ApplyModel(const Ref<SkinModel>&);

private:
    void OnStarted() override { ApplyModel(skin); }

    Ref<SkinSetData> skinSet;
    Ref<SkinModel> skin;
};

// A colour by its name, for as long as the app is dressed in this table.
class ApplyKelmoColor : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;

    Ref<KelmoColors> kelmoColors;
    EKelmoColor eKelmoColor = EKelmoColor::TonesWHITE;
    Ref<Graphic> graphic;  // that of its own node, unless told otherwise
};

}  // namespace Kelmo
