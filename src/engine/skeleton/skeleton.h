// A skeleton in one pose. Posing allocates nothing.
#pragma once

#include "engine/drawing/color.h"
#include "engine/skeleton/skeleton_data.h"

namespace Engine {

class Skeleton {
public:
    struct Bone {
        Vec2 position;       // these three within its parent
        float rotation = 0;  // degrees against the clock
        Vec2 scale{1, 1};
        Transform toSkeleton;  // as of the last PlaceBones

        float Angle() const;  // of its x axis in the skeleton, in degrees
    };
    struct Slot {
        Placeholder attachment;
        Color color;
    };

    explicit Skeleton(const SkeletonData&);  // in its setup pose; the data has to outlive it

    void SetSkin(std::string_view name);  // the default one when it has none of that name
    void SetToSetupPose();
    void Pose(const SkeletonAnimation&, float time);  // nothing of the last pose remains
    void PlaceBones();

    const SkeletonData::Attachment* ShownIn(const Slot&) const;  // null for nothing

    const SkeletonData& data;
    std::vector<Bone> bones;  // both in the order of the data
    std::vector<Slot> slots;
    Vec2 scale{1, 1};  // of the whole; a negative x mirrors it

private:
    std::vector<const SkeletonData::Attachment*> attachments;  // by placeholder
};

}  // namespace Engine
