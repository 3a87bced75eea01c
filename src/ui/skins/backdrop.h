// The world behind the child's pages and missions, which grows with it. It is a quiet one, without animals and plants
// that tiles would cut in half, and goes on to both sides of the frame.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class Backdrop : public BehaviourV2 {
    DESCRIBED
public:
    void OnSegmentationSwitched();

private:
    void OnEnabled() override { OnSegmentationSwitched(); }
    void OnResized() override { OnSegmentationSwitched(); }
    void Spread(Picture&, SegmentsEnum age) const;

    Ref<ISegmentationProvider> segmentation;
    Ref<Sprite> junior, medior, senior;
    bool goesOn = false;     // else the picture fills its node as it says itself
    float belowWindow = -1;  // how much of what does not fit, if not as usual
};

}  // namespace Kelmo
