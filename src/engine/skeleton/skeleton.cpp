#include "engine/skeleton/skeleton.h"
#include "engine/scene/space.h"

namespace Engine {

float Skeleton::Bone::Angle() const { return Degrees(std::atan2(toSkeleton.right.y, toSkeleton.right.x)); }

Skeleton::Skeleton(const SkeletonData& data) : data(data), bones(data.bones.size()), slots(data.slots.size()) {
    SetSkin({});
    SetToSetupPose();
    PlaceBones();
}

void Skeleton::SetSkin(std::string_view name) {
    attachments.assign(data.placeholders, nullptr);
    for (const SkeletonData::Skin* const skin : {&data.skins.front(), data.FindSkin(name)})
        if (skin)
            for (const auto& [placeholder, attachment] : skin->attachments) attachments[placeholder] = &attachment;
}

const SkeletonData::Attachment* Skeleton::ShownIn(const Slot& slot) const {
    return slot.attachment ? attachments[*slot.attachment] : nullptr;
}

void Skeleton::SetToSetupPose() {
    for (std::size_t i = 0; i < bones.size(); ++i)
        bones[i] = {.position = data.bones[i].position, .toSkeleton = bones[i].toSkeleton};
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i] = {.attachment = data.slots[i].attachment};
}

static void PoseBone(Skeleton::Bone& bone, const SkeletonAnimation::BoneTimelines& timelines, float time) {
    const auto [x, y] = timelines.translate.At(time, {0, 0});
    const auto [wide, high] = timelines.scale.At(time, {1, 1});
    bone.position = bone.position + Vec2{x, y};
    bone.rotation = timelines.rotate.At(time, {0})[0];
    bone.scale = {wide, high};
}

static void PoseSlot(Skeleton::Slot& slot, const SkeletonAnimation::SlotTimelines& timelines, float time) {
    for (const auto& [from, attachment] : timelines.attachment)
        if (from <= time) slot.attachment = attachment;
    auto color = timelines.color.At(time, {1, 1, 1, 1});
    for (float& part : color) part = std::clamp(part, 0.0f, 1.0f);
    slot.color = {color[0], color[1], color[2], color[3]};
}

void Skeleton::Pose(const SkeletonAnimation& animation, float time) {
    SetToSetupPose();
    for (const auto& timelines : animation.bones) PoseBone(bones[timelines.bone], timelines, time);
    for (const auto& timelines : animation.slots) PoseSlot(slots[timelines.slot], timelines, time);
}

void Skeleton::PlaceBones() {
    const Transform whole{.right = {scale.x, 0, 0}, .up = {0, scale.y, 0}};
    for (std::size_t i = 0; i < bones.size(); ++i) {
        Bone& bone = bones[i];
        const float cos = std::cos(Radians(bone.rotation)), sin = std::sin(Radians(bone.rotation));
        const Transform toParent{.right = Vec3{cos, sin, 0} * bone.scale.x,
                                 .up = Vec3{-sin, cos, 0} * bone.scale.y,
                                 .origin = {bone.position.x, bone.position.y, 0}};
        const std::optional<std::size_t> parent = data.bones[i].parent;
        bone.toSkeleton = (parent ? bones[*parent].toSkeleton : whole) * toParent;
    }
}

}  // namespace Engine
