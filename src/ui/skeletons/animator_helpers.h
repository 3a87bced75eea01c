// Small helpers for the animators of skeletons.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"

namespace Kelmo {

// Lets a state crawl around one point of its first round.
class SlowInTheMiddle : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override { rounds = lastProgress = 0; }
    void OnUpdate(Animator&) override;

    float middlePoint = 0.5f;
    float rounds = 0, lastProgress = 0;
};

// These two leave the animator in its first state.
class SkeletonAnimatorDefaulterV1 : public BehaviourV2 {
    DESCRIBED
};
class SkeletonAnimatorDefaulterV2 : public BehaviourV2 {
    DESCRIBED
};

// Shows the first pose of another state before anything is drawn.
class SkeletonAnimatorDefaulterV3 : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    Ref<Animator> animator;
    std::string AnimationDefault;
};

}  // namespace Kelmo
