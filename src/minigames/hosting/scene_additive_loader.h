// Brings the scene of a game into the running app, and tells its bridge when it can be played.
#pragma once

#include "core/behaviour_v2.h"
#include "mission/minigames/mini_game_signals.h"
#include "net/hud/screen_hud.h"

namespace Kelmo {

class SceneAdditiveLoader : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr std::string_view RUNNER_SCENE_NAME = "RunnerGame";
    static constexpr std::string_view CATAPULT_SCENE_NAME = "Catapult_MultipleCameras";
    static constexpr std::string_view DANCEDJ_SCENE_NAME = "DanceDJ";
    static constexpr std::string_view CLIMBER_SCENE_NAME = "IceClimberScene";

    void LoadGameAsync();  // unless it is there or on its way
    void PlayGameNow();    // the spinner turns until the game calls EndWaiting
    void EndWaiting() { screenHUD->EndTransactionIfContains(SceneAdditiveSignals::txn_AdditiveLoader_Scene_Load); }
    void UnloadScene();

    const Ref<Node>& Scene() const { return scene; }  // null while it is not loaded

    std::string SceneName;

protected:
    virtual void CheckToActivateGame();
    virtual void ActivateAndPlayGame();

private:
    Routine LoadSceneAsyncRoutine();
    static Routine UnloadSceneRoutine(Ref<Node> leaving);

    Ref<ScreenHUD> screenHUD;
    Ref<Node> scene;
    bool isSceneLoaded = false;  // and not handed over yet
    bool isSceneShouldPlay = false;
    bool isSceneLoadedOnceAlready = false;
    Ref<RoutineJob> loadingRoutine;
};

}  // namespace Kelmo
