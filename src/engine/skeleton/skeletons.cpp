/*
 * Loads skeletons by name from a folder and remembers them by weak references alone, so callers
 * share one asset while somebody holds it, and later calls read the files again. Find and Build
 * both go through MakeSkeletonAsset, which checks its input and puts the name into the error. Find
 * lets that error reach its caller, whereas Build writes it to the console and falls back on Find.
 */
#include "engine/skeleton/skeletons.h"
#include "engine/files/files.h"
#include "engine/scene/setting.h"

namespace Engine {

static Ref<SkeletonAsset> MakeSkeletonAsset(const std::string& name, const Ref<Sprite>& picture, std::string_view atlas,
                                            std::string_view json, float scale) try {
    if (!picture) throw std::invalid_argument("it has no picture");
    // Negated so that NaN, for which both comparisons are false, is refused too.
    if (!(scale > 0 && scale <= 1)) throw std::invalid_argument("it has an impossible scale");
    const auto asset = Make<SkeletonAsset>();
    asset->name = name;
    asset->data = ReadSkeleton(json, atlas);
    asset->picture = picture;
    asset->scale = scale;
    return asset;
} catch (const std::invalid_argument& error) {
    throw std::invalid_argument("the skeleton " + name + " cannot be read: " + error.what());
}

Ref<SkeletonAsset> Skeletons::Find(const std::string& name) {
    if (const Ref<SkeletonAsset> asset = known[name].Lock()) return asset;
    const auto file = [&](const char* kind) {
        std::optional<std::string> bytes = ReadFile(folder / (name + kind));
        if (!bytes) throw std::invalid_argument("there is no skeleton " + name);
        return std::move(*bytes);
    };
    const auto picture = Make<Sprite>(Artwork(file(".png")));
    const auto asset = MakeSkeletonAsset(name, picture, file(".atlas"), file(".json"), SkeletonAsset::usualScale);
    // Entered only after everything has succeeded: a failed call leaves an empty reference, and
    // the next one tries the files again.
    known[name] = asset;
    return asset;
}

Ref<SkeletonAsset> Skeletons::Build(const std::string& name, const Ref<Sprite>& picture, std::string_view atlas,
                                    std::string_view json, float scale) try {
    // The result is not entered in known, so a download cannot replace the app's own skeleton of
    // the same name.
    return MakeSkeletonAsset(name, picture, atlas, json, scale);
} catch (const std::invalid_argument& error) {
    Console::Write({ConsoleKind::Error, error.what()});
    // Nothing catches an error from here, so a fallback that is missing or broken throws to the
    // caller.
    return Find(fallback);
}

void Read(const Setting& setting, Ref<SkeletonAsset>& target) {
    target = setting.scope.stage.Shared<Skeletons>().Find(std::string(setting.text));
}

}  // namespace Engine
