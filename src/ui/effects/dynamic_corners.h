// Give the rounding effect on their node its radius.
#pragma once

#include "ui/effects/round_effect.h"

namespace Kelmo {

// Corners that grow with the node: a pill, unless told otherwise.
class DynamicCorners : public Component {
    DESCRIBED
    void OnEnabled() override { Apply(); }
    void OnResized() override { Apply(); }
    void Apply();

    float widthHeightWeight = 1;  // 0 is half the width, 1 half the height
    float percentage = 1;
};

enum class RoundedCornerType { NoBorder = 0, Small = 5, Medium = 15 };  // the radius

class Panel : public Component {
    DESCRIBED
public:
    const Ref<RoundEffect>& RoundEffect1();
    void SetRoundEffect1(const Ref<RoundEffect>&);

private:
    void OnStarted() override { SetRoundEffect1(RoundEffect1()); }

    RoundedCornerType roundedCorner = RoundedCornerType::Medium;
    Ref<RoundEffect> roundEffect;
};

}  // namespace Kelmo
