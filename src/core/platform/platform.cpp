#include "core/platform/platform.h"

#include "core/wide_screen.h"
#include "engine/animation/animation.h"
#include "engine/drawing/sprites.h"
#include "engine/models/models.h"
#include "engine/skeleton/skeletons.h"
#include "engine/sound/audio_clips.h"
#include "engine/text/fonts.h"

namespace Kelmo {

void AddFiles(Stage& stage, const std::filesystem::path& project) {
    WideScreen::NameShapes(stage);
    stage.templates.AddFolder(project / "src");
    stage.assets.AddFolder(project / "src");
    stage.assets.AddFolder(project / "assets");
    stage.Shared<Animations>().AddFolder(project / "src");
    stage.Shared<Sprites>().folders = {project / "assets/art"};
    stage.Shared<Skeletons>().folder = project / "assets/art/skeletons";
    stage.Shared<Skeletons>().fallback = "default-monster";
    stage.Shared<AudioClips>().folders = {project / "assets/sound/sounds", project / "assets/sound/voices"};
    stage.Shared<Models>().folder = project / "assets/models";
    stage.Shared<Fonts>().folder = project / "assets/fonts";
}

}  // namespace Kelmo
