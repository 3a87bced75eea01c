/*
 * Turns the root bone's sideways movement into movement of the node. BuildCurves samples that
 * movement once for each animation, and again after a rebuild. Then, whenever the graphic has been
 * animated, ApplyRootMotion moves the node by the distance gained since the last call, and
 * UpdateBones sets the bone's x back to zero so that the movement doesn't show twice.
 */
#include "ui/skeletons/skeleton_root_motion_animator.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SkeletonRootMotionAnimator, property<&T::skeletonAnimator>())

void SkeletonRootMotionAnimator::OnEnabled() {
    if (!skeletonAnimator) skeletonAnimator = node->Get<SkeletonAnimator>();
    skeletonAnimator->View().animated.Add(*this, [this](Skeleton& skeleton) {
        // The listener is added on enabling, but the index is set only in OnStarted; until then
        // poses pass unchanged.
        if (rootBoneIndex < 0) return;
        ApplyRootMotion(skeleton);
        UpdateBones(skeleton);
    });
}

void SkeletonRootMotionAnimator::OnDisabled() {
    if (skeletonAnimator) skeletonAnimator->View().animated.Remove(*this);
}

void SkeletonRootMotionAnimator::OnStarted() {
    rootBoneIndex = 0;  // bones come after their parents
    skeletonAnimator->View().rebuilt.Add(*this, [this] { BuildCurves(); });
    BuildCurves();
}

static Timeline<1> SampledX(const Timeline<2>& translate, float seconds) {
    constexpr float step = 0.033333335f;
    Timeline<1> curve;
    const auto add = [&](float time) {
        curve.keys.push_back({.time = time, .value = {translate.At(time, translate.keys[0].value)[0]}});
    };
    for (int i = 0; static_cast<float>(i) * step < seconds; ++i) add(static_cast<float>(i) * step);
    // The loop stops short of the end, so this key lies exactly at the animation's length.
    // WayAfter relies on it for the distance of a full round.
    add(seconds);
    return curve;
}

void SkeletonRootMotionAnimator::BuildCurves() {
    rootMotionCurves.clear();
    const Skeleton* const skeleton = skeletonAnimator->View().Posed();
    if (!skeleton) return;
    for (const auto& [name, animation] : skeleton->data.animations)
        for (const SkeletonAnimation::BoneTimelines& timelines : animation.bones)
            if (std::cmp_equal(timelines.bone, rootBoneIndex) && !timelines.translate.keys.empty())
                rootMotionCurves[name] = SampledX(timelines.translate, animation.seconds);
}

// Each round goes on from where the last one has ended.
static float WayAfter(const Timeline<1>& curve, const Playback& playback) {
    const auto at = [&](float time) { return curve.At(time, {})[0] - curve.keys.front().value[0]; };
    // With 300 for each round, halfway through the round after two full ones gives 2 * 300 + 150 =
    // 750.
    return static_cast<float>(playback.Round()) * at(curve.keys.back().time) + at(playback.TimeInRound());
}

void SkeletonRootMotionAnimator::ApplyRootMotion(const Skeleton& skeleton) {
    const Ref<Playback>& playback = skeletonAnimator->View().Current();
    // An animation that doesn't move the root has no curve and leaves the node where it is.
    if (!playback || !rootMotionCurves.contains(playback->name)) return;
    // Playing the same animation again makes another playback, so it is the object that is
    // compared, not the name; otherwise the old distance would be subtracted from the new one.
    if (std::exchange(followed, playback).Get() != playback.Get()) travelled = 0;
    const float distance = WayAfter(rootMotionCurves[playback->name], *playback);
    // The curve is in the skeleton's units. A mirrored skeleton, with scale -1, on a node of scale
    // 2 turns a step of 25 into -50.
    const float step = (distance - std::exchange(travelled, distance)) * skeleton.scale.x * node->scale.x;
    node->SetLocalPosition(node->LocalPosition() + node->LocalRotation() * way::right * step);
}

void SkeletonRootMotionAnimator::UpdateBones(Skeleton& skeleton) const { skeleton.bones[rootBoneIndex].position.x = 0; }

}  // namespace Kelmo
