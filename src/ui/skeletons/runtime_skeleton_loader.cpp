/*
 * Watches the key presses of each frame and, on the right one, builds a skeleton asset from two
 * text files and a sprite and sets the graphic up with it.
 */
#include "ui/skeletons/runtime_skeleton_loader.h"
#include "engine/files/files.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RuntimeSkeletonLoader, property<&T::atlasJson, &T::skeletonJson, &T::atlas, &T::skeletonGraphic>())

Ref<SkeletonAsset> RuntimeSkeletonLoader::Get() const {
    Skeletons& skeletons = node->stage.Shared<Skeletons>();
    // A file that can't be read counts as empty text, so Build is called in any case.
    const auto text = [&](const std::string& file) { return ReadFile(skeletons.folder / file).value_or(""); };
    return skeletons.Build(skeletonJson, atlas, text(atlasJson), text(skeletonJson));
}

void RuntimeSkeletonLoader::OnUpdate(float) {
    const auto isA = [](const KeyPress& press) { return press.text == "a" || press.text == "A"; };
    if (std::ranges::none_of(node->stage.keyboard.presses, isA)) return;
    skeletonGraphic->asset = Get();
    skeletonGraphic->initialSkin = "Monster001";
    // This comes last, so that the graphic is set up with the new asset and skin.
    skeletonGraphic->Initialize();
}

}  // namespace Kelmo
