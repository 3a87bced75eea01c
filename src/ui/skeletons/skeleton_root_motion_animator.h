// Moves its node as far as the animations move the root bone sideways, and keeps that bone where the node is. The
// node also has an Animator, a SkeletonAnimator and their graphic.
#pragma once

#include "core/engine.h"
#include "engine/skeleton/skeleton_animator.h"

namespace Kelmo {

class SkeletonRootMotionAnimator : public Component {
    DESCRIBED
    using Curve = Timeline<1>;  // the root's x

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStarted() override;
    void BuildCurves();
    void ApplyRootMotion(const Skeleton&);
    void UpdateBones(Skeleton&) const;

    Ref<SkeletonAnimator> skeletonAnimator;
    int rootBoneIndex = -1;
    std::map<std::string, Curve> rootMotionCurves;  // by animation
    Weak<Playback> followed;
    float travelled = 0;  // by that animation, since it began
};

}  // namespace Kelmo
