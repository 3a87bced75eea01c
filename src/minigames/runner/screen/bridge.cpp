#include "minigames/runner/screen/bridge.h"

#include "core/audio/audio_signals.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/game_signals.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQBridge,
    inject<&T::userManager>(),
    property<&T::sceneLoader>(),
    on<&T::LoadLaneChooserAsync>(GameSignals::cmd_lane_chooser_load),
    on<&T::PlayGame>(SignalsThreeWayQ::cmd_Play_Game),
    on<&T::LoadedGame>(SignalsThreeWayQ::cmd_Scene_Loaded_In_Memory),
    on<&T::OnSceneLoadedAndActivated>(SignalsThreeWayQ::cmd_Scene_Loaded_And_Activated),
    on<&T::SetCameraStack>(SignalsThreeWayQ::cmd_Set_Camera_Stack),
    on<&T::DisableCameraStack>(SignalsThreeWayQ::cmd_Game_Finished),
    on<&T::DisableGame>(SignalsThreeWayQ::cmd_Disable_Game))

void ThreeWayQBridge::PlayGame(int levelIndex) {
    play = true;
    level_index = levelIndex;
    sceneLoader->PlayGameNow();
}

void ThreeWayQBridge::LoadedGame(const std::string& sceneName) {
    if (play && sceneName == SceneAdditiveLoader::RUNNER_SCENE_NAME) OnSceneLoadedAndActivated(sceneName);
}

void ThreeWayQBridge::OnSceneLoadedAndActivated(const std::string& sceneName) {
    if (sceneName != sceneLoader->SceneName) return;
    play = false;
    bus->Publish(SignalsThreeWayQ::cmd_Activate_Scene_Parent, level_index);
    sceneLoader->EndWaiting();
    const Ref<BaseUser> user = userManager->LoggedinUser();
    bus->Publish(Signals3DEssentials::cmd_3dAvatarName, user ? user->avatar_3d_name : "");
}

Ref<WorldCamera> ThreeWayQBridge::GameCamera() const {
    return node->stage.assets.Get<RunnerGameData>("runner_game_data")->camera.Lock();
}

void ThreeWayQBridge::SetCameraStack() { node->stage.Shared<CameraStack>().Insert(1, *GameCamera()); }
void ThreeWayQBridge::DisableCameraStack() { node->stage.Shared<CameraStack>().Remove(GameCamera()); }

void ThreeWayQBridge::DisableGame() {
    if (std::exchange(play, false)) sceneLoader->EndWaiting();
    if (const Ref<Node> scene = sceneLoader->Scene()) node->stage.Shared<CameraStack>().Close(*scene);
    bus->Publish(SignalsThreeWayQ::cmd_Deactivate_Scene_Parent);
    node->stage.clock.scale = 1;
    bus->Publish(AudioSignals::cmd_Music_ChangePitch, 1.0f);
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    bus->Publish(AudioSignals::cmd_Set_Music_ResetVolume);
}

}  // namespace Kelmo::Runner
