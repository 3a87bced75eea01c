// Small parts of screens that follow the child's age: a colour, a picture.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

struct SegmentColorModel {
    SegmentsEnum segment = SegmentsEnum::default_;
    Skin skin;
};

class SegmentColorSet {
public:
    const Skin& operator[](SegmentsEnum) const;  // the first one where the segment has none of its own

    std::vector<SegmentColorModel> colors;  // at least one
};

struct SegmentedKelmoColor {
    EKelmoColor juniorColor{}, mediorColor{}, seniorColor{};

    Color GetKelmoColor(const ISegmentationProvider&, const KelmoColors&) const;
};

void Read(const Setting&, SegmentedKelmoColor&);  // three names from young to old, or one for all ages

// In a template: GraphicSegmentedKelmoColor junior=KelmoJRDark medior=KelmoMDDark senior=KelmoSRDark
class GraphicSegmentedKelmoColor : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { OnImageSetChanged(); }
    void OnImageSetChanged();

    Ref<ISegmentationProvider> segmentationProvider;
    Ref<KelmoColors> kelmoColors;
    SegmentedKelmoColor segmentedKelmoColor;
    Ref<Graphic> graphic;
};

class ImageSegmentation : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { OnImageSetChanged(); }
    void OnImageSetChanged();

    Ref<ISegmentationProvider> segmentationManager;
    Ref<Picture> targetImage;
    Ref<Sprite> juniorImage, mediorImage, seniorImage;
    bool repeatable = false;  // tiles the picture
};

}  // namespace Kelmo
