// Connects the climber's scene to the app for one climb, reports it, and unloads the scene afterwards.
#pragma once

#include "minigames/climber/game/game_manager.h"
#include "minigames/hosting/scene_additive_loader.h"

namespace Kelmo {

class ClimberBridge : public BehaviourV2 {
    DESCRIBED
    void OnDisabled() override;

    void LoadLaneChooserAsync() { sceneLoader->LoadGameAsync(); }
    void PlayGame(bool isReplayable);
    void LoadedGame(const std::string& sceneName);
    void GameEnded();
    void Report();
    void DisableGame();
    void CloseGame();

    Ref<SceneAdditiveLoader> sceneLoader;
    Ref<App::Climber::GameManager> gameManager;
    bool play = false;  // as soon as the scene is there
    bool replayable = false;
};

}  // namespace Kelmo
