// A bar whose fill is never narrower than high.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

struct KelmoProgressBarModel {
    EKelmoColor bar_color, track_color;
};

class KelmoProgressBar : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const KelmoProgressBarModel&);
    void SetProgress(float fraction);

private:
    Ref<KelmoColors> colors;
    Ref<Picture> barImage, trackImage;  // the whole length, and the fill inside it
};

}  // namespace Kelmo
