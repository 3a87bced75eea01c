#include "engine/skeleton/bone_follower.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(BoneFollower, property<&T::skeletonGraphic, &T::boneName, &T::followsRotation, &T::followsScale>())

bool BoneFollower::Follow() {
    if (!skeletonGraphic) skeletonGraphic = node->GetAbove<SkeletonGraphic>();
    const Skeleton::Bone* const bone = skeletonGraphic ? skeletonGraphic->FindBone(boneName) : nullptr;
    if (!bone) return false;
    const Transform& place = bone->toSkeleton;
    const Node& skeleton = *skeletonGraphic->node;
    node->SetStagePosition(skeleton.ToStage() * place.origin);
    if (followsScale) node->scale = {place.right.Length(), place.up.Length(), 1};
    if (!followsRotation) return true;
    const float angle = bone->Angle() + (place.Volume() < 0 ? 180 : 0);  // a mirrored bone points the other way
    node->SetStageRotation(skeleton.StageRotation() * Quaternion::FromEuler({0, 0, angle}));
    return true;
}

}  // namespace Engine
