// Nodes that follow a bone in other ways than the engine's BoneFollower does.
#pragma once

#include "core/engine.h"
#include "engine/skeleton/bone_follower.h"

namespace Kelmo::Overrides {

// Turned by some more than its bone.
class KelmoBoneFollower : public BoneFollower {
    DESCRIBED
public:
    Vec3 angleOverride;

private:
    void OnLateUpdate(float) override;
};

enum class TargetAxis { X, Y, Z };

// Stays where it is, and turns about one axis as the bone does.
class KelmoBoneRotationFollower : public Component {
    DESCRIBED
public:
    const Ref<SkeletonGraphic>& SkeletonRenderer() const { return skeletonRenderer; }
    void SetSkeletonRenderer(const Ref<SkeletonGraphic>&);
    void Initialize();
    void HandleRebuildRenderer() { Initialize(); }

    std::string boneName;
    TargetAxis targetAxis = TargetAxis::X;
    int targetAngleOffset = 0;
    bool initializeOnLoad = true;

private:
    void OnCreated() override;
    void OnLateUpdate(float) override;
    bool FindBone();

    Ref<SkeletonGraphic> skeletonRenderer;
    bool valid = false;
    const Skeleton::Bone* bone = nullptr;
};

}  // namespace Kelmo::Overrides
