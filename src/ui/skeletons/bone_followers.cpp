/*
 * Turns nodes with a bone at each late update. One class adds a fixed turn to what its base has
 * just followed; the other looks up the bone itself, keeps a pointer to it, and looks it up anew
 * whenever the graphic is rebuilt.
 */
#include "ui/skeletons/bone_followers.h"
#include "engine/scene/setting.h"

namespace Kelmo::Overrides {

DESCRIBE(KelmoBoneFollower, extends<BoneFollower>(), property<&T::angleOverride>())
DESCRIBE(KelmoBoneRotationFollower,
    property<&T::skeletonRenderer, &T::boneName, &T::targetAxis, &T::targetAngleOffset, &T::initializeOnLoad>())

// A turn that comes first is the same within the parent as on the stage.
void KelmoBoneFollower::OnLateUpdate(float) {
    if (!Follow() || !followsRotation) return;
    node->SetLocalRotation(node->LocalRotation() * Quaternion::FromEuler(angleOverride));
}

void KelmoBoneRotationFollower::SetSkeletonRenderer(const Ref<SkeletonGraphic>& renderer) {
    if (skeletonRenderer) skeletonRenderer->rebuilt.Remove(*this);
    // The old renderer has to be left before this line, because Initialize detaches only from the
    // current one.
    skeletonRenderer = renderer;
    Initialize();
}

void KelmoBoneRotationFollower::OnCreated() {
    if (initializeOnLoad) Initialize();
}

void KelmoBoneRotationFollower::Initialize() {
    // The pointer belongs to the skeleton posed before, so it is dropped even when there is no new
    // one.
    bone = nullptr;
    valid = skeletonRenderer && skeletonRenderer->Posed();
    if (!valid) return;
    // Initialize also runs at each rebuild; removing first keeps a single handler.
    skeletonRenderer->rebuilt.Remove(*this);
    skeletonRenderer->rebuilt.Add(*this, [this] { HandleRebuildRenderer(); });
    bone = skeletonRenderer->FindBone(boneName);
}

bool KelmoBoneRotationFollower::FindBone() {
    if (bone || boneName.empty()) return bone;
    bone = skeletonRenderer->FindBone(boneName);
    if (!bone) Console::Write({ConsoleKind::Error, "Bone not found: \"" + boneName + "\"", Class().name});
    return bone;
}

void KelmoBoneRotationFollower::OnLateUpdate(float) {
    // Without a posed skeleton, each late update tries again, and following begins one update
    // after that succeeds.
    if (!valid || !skeletonRenderer) return Initialize();
    if (!FindBone()) return;
    // Directly below the skeleton the bone's angle already fits the node's own frame. It goes to z
    // as it is; targetAxis and targetAngleOffset count only for nodes elsewhere.
    if (node->Parent() == skeletonRenderer->node) {
        node->rotation = {0, 0, bone->Angle()};
        return;
    }
    constexpr float Vec3::* axes[] = {&Vec3::x, &Vec3::y, &Vec3::z};
    Vec3 angles = node->StageRotation().Euler();
    angles.*axes[static_cast<int>(targetAxis)] = bone->Angle() + static_cast<float>(targetAngleOffset);
    node->SetStageRotation(Quaternion::FromEuler(angles));
}

}  // namespace Kelmo::Overrides
