// For those who make skeletons: the key A reads one anew from its files while the app runs.
#pragma once

#include "core/engine.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Kelmo {

class RuntimeSkeletonLoader : public Component {
    DESCRIBED
    void OnUpdate(float) override;
    Ref<SkeletonAsset> Get() const;

    std::string atlasJson, skeletonJson;  // files in the folder of the skeletons
    Ref<Sprite> atlas;
    Ref<SkeletonGraphic> skeletonGraphic;
};

}  // namespace Kelmo
