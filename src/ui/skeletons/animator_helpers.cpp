/*
 * Sets a state's speed by its distance from a chosen point, and puts an animator into a named
 * state as soon as it awakes.
 */
#include "ui/skeletons/animator_helpers.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SlowInTheMiddle, property<&T::middlePoint>())
DESCRIBE(SkeletonAnimatorDefaulterV1)
DESCRIBE(SkeletonAnimatorDefaulterV2)
DESCRIBE(SkeletonAnimatorDefaulterV3, property<&T::animator, &T::AnimationDefault>())

void SlowInTheMiddle::OnUpdate(Animator& animator) {
    const float progress = animator.Progress();
    // Progress that falls back means a new round. Counting rounds keeps the second one fast: with
    // the middle at 0.5, progress 0.1 there gives 0.6 * 7, capped to 1.
    if (progress < std::exchange(lastProgress, progress)) ++rounds;
    animator.SetSpeed(std::min(std::abs(middlePoint - (rounds + progress)) * 7 + 0.01f, 1.0f));
}

void SkeletonAnimatorDefaulterV3::AfterAwake() {
    animator->Play(AnimationDefault);
    // An update of no time applies the state at once without moving it on.
    animator->Update(0);
}

}  // namespace Kelmo
