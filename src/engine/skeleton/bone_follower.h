// Keeps its node on a bone of a 2D skeleton. The node is never mirrored or sheared.
#pragma once

#include "engine/skeleton/skeleton_graphic.h"

namespace Engine {

class BoneFollower : public Component {
    DESCRIBED
public:
    Ref<SkeletonGraphic> skeletonGraphic;  // the nearest one above, unless told otherwise
    std::string boneName;
    bool followsRotation = true;
    bool followsScale = false;

protected:
    bool Follow();  // false where there is no such bone

private:
    void OnLateUpdate(float) override { Follow(); }
};

}  // namespace Engine
