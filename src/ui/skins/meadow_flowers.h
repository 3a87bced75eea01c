// Flowers in the quiet meadow: only there, and only where a page leaves room for whole ones.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class MeadowFlowers : public BehaviourV2 {
    DESCRIBED
    void OnLateUpdate(float /*seconds*/) override;
    bool HaveRoom() const;

    Ref<ISegmentationProvider> segmentation;
    Ref<Node> above;  // what grows with its content, and may need their room
};

}  // namespace Kelmo
