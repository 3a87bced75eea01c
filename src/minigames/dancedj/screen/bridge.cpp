/*
 * Brings the booth to the screen and away again on signals from the bus. A load request loads the
 * scene and starts it, the signal that it is active starts the question, and a disable request
 * ends it. isGameReady is true while the scene's camera is in the stack, so that the camera goes
 * in once and comes out once.
 */
#include "minigames/dancedj/screen/bridge.h"

#include "engine/scene/setting.h"
#include "minigames/dancedj/game/booth.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::App::DanceDJQT {

using namespace DanceDJ;

DESCRIBE(DanceDJBridge,
    property<&T::sceneLoader>(),
    on<&T::PlayGame>(SignalsDanceDJ::cmd_Load),
    on<&T::OnSceneLoadedAndActivated>(SignalsThreeWayQ::cmd_Scene_Loaded_And_Activated),
    on<&T::DisableGame>(SignalsDanceDJ::cmd_Disable))

void DanceDJBridge::PlayGame() {
    sceneLoader->LoadGameAsync();
    sceneLoader->PlayGameNow();
    bus->Publish(SignalsDanceDJ::cmd_Ready);
}

// The screen that asked for the game may have gone meanwhile.
void DanceDJBridge::OnSceneLoadedAndActivated(const std::string& sceneName) {
    if (sceneName != sceneLoader->SceneName) return;
    if (bus->IsHeard(SignalsDanceDJ::cmd_Question_Data)) StartGame();
    sceneLoader->EndWaiting();
}

void DanceDJBridge::StartGame() {
    questionData = sceneLoader->Scene()->GetBelow<QuestionTypeScreenDanceDJ>()->questionData;
    // The proxy screen fills in the answers in its handler for this, so it comes before
    // OnStartQuiz.
    bus->Publish(SignalsDanceDJ::cmd_Question_Data, questionData);
    if (!std::exchange(isGameReady, true)) node->stage.Shared<CameraStack>().Insert(1, *questionData->camera.Lock());
    questionData->OnStartQuiz();
}

void DanceDJBridge::DisableGame() {
    // The flag is cleared even when the scene is gone.
    if (!std::exchange(isGameReady, false) || !sceneLoader->Scene()) return;
    node->stage.Shared<CameraStack>().Close(*sceneLoader->Scene());
    questionData->OnDisableDanceDJ();
}

}  // namespace Kelmo::App::DanceDJQT
