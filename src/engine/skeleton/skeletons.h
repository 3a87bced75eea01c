// The 2D skeletons of a stage, from the app's own files or from downloaded ones: stage.Shared<Skeletons>().
#pragma once

#include "engine/drawing/sprites.h"
#include "engine/skeleton/skeleton_data.h"

namespace Engine {

struct SkeletonAsset : RefTarget {
    static constexpr float usualScale = 1 / worldUnit;  // at which a length in the files is one of the canvas

    std::string name;
    SkeletonData data;
    Ref<Sprite> picture;
    float scale = usualScale;  // for the graphics that are initialized from now on
};

class Skeletons {
public:
    std::filesystem::path folder;  // of those that have names: NAME.json, .atlas and .png
    std::string fallback;          // the name of the one that takes the place of broken downloads

    // Shared for as long as somebody holds it. Throws std::invalid_argument where there is none.
    Ref<SkeletonAsset> Find(const std::string& name);

    // From three files that came from elsewhere. Where they are broken, it reports why and returns the fallback.
    Ref<SkeletonAsset> Build(const std::string& name, const Ref<Sprite>& picture, std::string_view atlas,
                             std::string_view json, float scale = SkeletonAsset::usualScale);

private:
    std::map<std::string, Weak<SkeletonAsset>> known;
};

void Read(const Setting&, Ref<SkeletonAsset>&);  // its name

}  // namespace Engine
