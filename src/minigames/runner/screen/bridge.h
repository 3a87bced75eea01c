// Connects the runner's scene to the app for the length of a run. The scene stays loaded for the next one.
#pragma once

#include "account/users/user_manager.h"
#include "minigames/hosting/scene_additive_loader.h"
#include "minigames/runner/game/runner_assets.h"

namespace Kelmo::Runner {

class ThreeWayQBridge : public BehaviourV2 {
    DESCRIBED
    void LoadLaneChooserAsync() { sceneLoader->LoadGameAsync(); }
    void PlayGame(int levelIndex);
    void LoadedGame(const std::string& sceneName);
    void OnSceneLoadedAndActivated(const std::string& sceneName);
    void SetCameraStack();
    void DisableCameraStack();
    void DisableGame();

    Ref<WorldCamera> GameCamera() const;

    Laizy<IUserManager> userManager;
    Ref<SceneAdditiveLoader> sceneLoader;
    int level_index = 0;
    bool play = false;  // as soon as the scene is there
};

}  // namespace Kelmo::Runner
