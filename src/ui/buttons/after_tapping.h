// For what comes up where a child has just been tapping, such as the way on from a game: it can be seen and pressed once
// no finger has come down for a second. Its node has a CanvasGroup.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class AfterTapping : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;
    void OnUpdate(float) override;

    float calm = 0;  // seconds
};

}  // namespace Kelmo
