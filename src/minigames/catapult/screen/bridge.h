// Both ends of the way by which a question gets into the catapult's scene, which stays loaded between questions.
#pragma once

#include "minigames/catapult/game/catapult_screen.h"
#include "minigames/hosting/scene_additive_loader.h"

namespace Kelmo::Catapult {

class CatapultBridge : public BehaviourV2 {
    DESCRIBED
    void PlayGame(const CatapultQuestionTuple&);
    void OnSceneLoadedAndActivated(const std::string& sceneName);
    void DisableGame();

    Ref<SceneAdditiveLoader> sceneLoader;
    std::optional<CatapultQuestionTuple> questionTuple;  // while its screen is there
};

class CatapultParentAlwaysActive : public BehaviourV2 {
    DESCRIBED
    void ActivateScene(const CatapultQuestionTuple&);
    void DeactivateScene() { GameParent->SetActive(false); }

    Ref<ScreenHUD> screenHud;
    Ref<Node> GameParent;
    Ref<CatapultScreen> catapultScreen;
};

}  // namespace Kelmo::Catapult
