// Moves the face of the tile on its node, and tells the skinner there what it is to look like.
#pragma once

#include "ui/buttons/selectable.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

class BevelAnimator : public Component {
    DESCRIBED
public:
    void SetState(ButtonStates, float bevelDistance, float seconds, Ease);
    void CallAttentionAnimation();
    void KillTween();  // both, at their end

private:
    void OnDisabled() override { KillTween(); }

    Ref<RoundBevelEffect> bevelEffect;  // these two are those of its own node, unless told otherwise
    Ref<BevelSkinner> skinner;
    bool enableDisableState = false;  // whether the colours follow
    bool enableDownState = true;
    float targetDistance = -1;
    Ref<Sequence> currentTween, extraTween;
};

}  // namespace Kelmo
