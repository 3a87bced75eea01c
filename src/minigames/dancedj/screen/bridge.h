// Connects the DJ's scene to the app for the time of a question. The scene stays loaded for the next one.
#pragma once

#include "minigames/dancedj/game/question_data.h"
#include "minigames/hosting/scene_additive_loader.h"

namespace Kelmo::App::DanceDJQT {

class DanceDJBridge : public BehaviourV2 {
    DESCRIBED
    void PlayGame();
    void OnSceneLoadedAndActivated(const std::string& sceneName);
    void StartGame();
    void DisableGame();

    Ref<SceneAdditiveLoader> sceneLoader;
    Ref<DanceDJ::QuestionData> questionData;
    bool isGameReady = false;  // and on the screen
};

}  // namespace Kelmo::App::DanceDJQT
