#include "minigames/hosting/scene_additive_loader.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(SceneAdditiveLoader, inject<&T::screenHUD>(), property<&T::SceneName>())

void SceneAdditiveLoader::LoadGameAsync() {
    if (!isSceneLoadedOnceAlready && !loadingRoutine) loadingRoutine = Start(LoadSceneAsyncRoutine());
}

void SceneAdditiveLoader::PlayGameNow() {
    screenHUD->BeginTransaction(SceneAdditiveSignals::txn_AdditiveLoader_Scene_Load);
    isSceneShouldPlay = true;
    CheckToActivateGame();
}

void SceneAdditiveLoader::CheckToActivateGame() {
    if (!isSceneShouldPlay) return;
    isSceneLoaded || isSceneLoadedOnceAlready ? ActivateAndPlayGame() : LoadGameAsync();
}

void SceneAdditiveLoader::ActivateAndPlayGame() {
    isSceneLoaded = isSceneShouldPlay = false;
    bus->Publish(SignalsThreeWayQ::cmd_Scene_Loaded_And_Activated, SceneName);
}

// A wish to play that began the loading is dropped: its bridge takes the game when it hears that it is in memory.
Routine SceneAdditiveLoader::LoadSceneAsyncRoutine() {
    UnloadScene();
    isSceneLoaded = isSceneShouldPlay = false;
    co_await Frames(2);  // in which an earlier copy goes, and the tap is answered
    scene = node->stage.templates.Instantiate(SceneName, *node);

    isSceneLoaded = isSceneLoadedOnceAlready = true;
    bus->Publish(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory, SceneName);
    CheckToActivateGame();
}

void SceneAdditiveLoader::UnloadScene() {
    if (!scene) return;
    isSceneLoaded = isSceneLoadedOnceAlready = false;
    Start(UnloadSceneRoutine(std::exchange(scene, nullptr)));
}

Routine SceneAdditiveLoader::UnloadSceneRoutine(Ref<Node> leaving) {
    co_await NextFrame();
    leaving->Destroy();
}

}  // namespace Kelmo
