// Pops up and lets its dots, which are its children, pulse one after another.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Kelmo {

class SpinnerAnimation : public Component {
    DESCRIBED
    void OnEnabled() override;
    void OnDisabled() override;
    void StartDots();

    float stagger = 0.2f;
    Ref<Sequence> animationSequence, childLoopSequence;
};

}  // namespace Kelmo
