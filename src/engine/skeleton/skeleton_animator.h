// Lets the Animator of its node drive the SkeletonGraphic there: a state plays the animation of its own name.
#pragma once

#include "engine/animation/animator.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Engine {

class SkeletonAnimator : public Component, public ClipPlayer {
    DESCRIBED
public:
    SkeletonGraphic& View() const { return *node->Get<SkeletonGraphic>(); }

private:
    void Prepare() override { View().timeScale = 0; }
    std::optional<Tween> ClipOf(const Animation::State&) override;
};

}  // namespace Engine
