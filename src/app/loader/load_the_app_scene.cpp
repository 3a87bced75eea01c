#include "app/loader/load_the_app_scene.h"
#include "core/smart_logger.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(LoadTheAppScene, action<&T::LoadKelmoOriginal>())

// This component has gone with its own scene by the time that the answer comes.
void LoadTheAppScene::LoadKelmoOriginal() {
    node->stage.scenes.Load("scene_the_app", [](bool isThere) {
        SmartLogger& logger = SmartLogger::GetLogger<LoadTheAppScene>();
        isThere ? logger.Info("Scene loaded successfully!") : logger.Error("Failed to load scene: there is none");
    });
}

}  // namespace Kelmo
