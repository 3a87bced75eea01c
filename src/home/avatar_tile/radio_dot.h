// One of the dots that tell on which page somebody is.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class RadioDot : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(bool isSelected);

private:
    Ref<Sprite> spriteSelected, spriteUnselected;
    float dimIsSelected = 20, dimUnSelected = 15;
};

}  // namespace Kelmo
