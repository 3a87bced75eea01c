// The app looks different for younger and older children: each age segment has skins of its own. Who looks after the
// current segment publishes "cmd://segmentation/switch" when it changes.
#pragma once

#include "ui/skins/skin_model.h"

#include <span>

namespace Kelmo {

class BevelSkinner;

enum class SegmentsEnum { default_, junior, medior, senior, not_loaded };

// What a template chooses for one segment: junior:azure:Primary. For a star, each segment puts its own name, so that
// kelmo_*:Primary is the right colour of kelmo_jr, kelmo_md and kelmo_sr for all of them.
struct ColorSegment {
    SegmentsEnum segment = SegmentsEnum::default_;
    Ref<SkinModel> skin;
    ESkinColor color = ESkinColor::Light;

    Engine::Color Color() const { return skin ? (*skin)[color] : Engine::Color(); }
};

const ColorSegment* Find(std::span<const ColorSegment>, SegmentsEnum);  // the first one; null when there is none

class ISegmentationProvider {
public:
    virtual ~ISegmentationProvider() = default;
    virtual SegmentsEnum GetCurrentSegmentation() const = 0;
    virtual void SwitchSegmentation(SegmentsEnum, std::function<void()> callback, float transitionDuration) = 0;
    void ApplySegmentToBevelSkinner(BevelSkinner&, std::span<const ColorSegment>) const;
};

void Read(const Setting&, std::vector<ColorSegment>&);

}  // namespace Kelmo
