#include "minigames/climber/screen/bridge.h"

#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo {

DESCRIBE(ClimberBridge,
    property<&T::sceneLoader>(),
    on<&T::LoadLaneChooserAsync>(GameSignals::cmd_climber_load),
    on<&T::PlayGame>(ClimberSignals::cmd_Play),
    on<&T::LoadedGame>(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory, SignalsThreeWayQ::cmd_Scene_Loaded_And_Activated),
    on<&T::CloseGame>(ClimberSignals::cmd_Close))

void ClimberBridge::PlayGame(bool isReplayable) {
    play = true;
    replayable = isReplayable;
    sceneLoader->PlayGameNow();
}

void ClimberBridge::LoadedGame(const std::string& sceneName) {
    if (sceneName != SceneAdditiveLoader::CLIMBER_SCENE_NAME || !std::exchange(play, false)) return;
    gameManager = sceneLoader->Scene()->GetBelow<App::Climber::GameController>()->gameManager;
    bus->Publish(ClimberSignals::cmd_Manager, Ref<App::Mission::IClimberGame>(gameManager));
    gameManager->Replayable = replayable;
    node->stage.Shared<CameraStack>().Insert(1, *gameManager->GameCamera.Lock());
    sceneLoader->EndWaiting();
    gameManager->OnPlayAgain();
    gameManager->gameEnded.Add(*this, [this] { GameEnded(); });
}

void ClimberBridge::GameEnded() {
    if (gameManager->Replayable) return;
    Report();
    bus->Publish(MissionSignals::cmd_mission_header_hide);
    DisableGame();
}

void ClimberBridge::Report() {
    bus->Publish(ClimberSignals::cmd_Game_Finished, Ref<App::Mission::IClimberGame>(gameManager));
}

void ClimberBridge::DisableGame() {
    if (gameManager) gameManager->Unload();
    if (const Ref<Node> scene = sceneLoader->Scene()) node->stage.Shared<CameraStack>().Close(*scene);
    node->stage.clock.scale = 1;
}

// A climb that is broken off counts as far as it came: the header has shown its coins.
void ClimberBridge::CloseGame() {
    if (std::exchange(play, false)) sceneLoader->EndWaiting();
    if (gameManager && std::exchange(gameManager->IsPlaying, false) && !gameManager->Replayable) Report();
    DisableGame();
    bus->Publish(AudioSignals::cmd_Music_ChangePitch, 1.0f);
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    sceneLoader->UnloadScene();
}

void ClimberBridge::OnDisabled() {
    if (gameManager) gameManager->gameEnded.Remove(*this);
}

}  // namespace Kelmo
