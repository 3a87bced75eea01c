#include "minigames/catapult/screen/bridge.h"

#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::Catapult {

DESCRIBE(CatapultBridge,
    property<&T::sceneLoader>(),
    on<&T::PlayGame>(SignalsCatapult::cmd_Play_Game),
    on<&T::OnSceneLoadedAndActivated>(SignalsThreeWayQ::cmd_Scene_Loaded_And_Activated),
    on<&T::DisableGame>(SignalsCatapult::cmd_Disable_Game))
DESCRIBE(CatapultParentAlwaysActive,
    inject<&T::screenHud>(),
    property<&T::GameParent, &T::catapultScreen>(),
    on<&T::ActivateScene>(SignalsCatapult::cmd_Activate_Scene_Parent),
    on<&T::DeactivateScene>(SignalsCatapult::cmd_Deactivate_Scene_Parent))

void CatapultBridge::PlayGame(const CatapultQuestionTuple& tuple) {
    questionTuple = tuple;
    sceneLoader->LoadGameAsync();
    sceneLoader->PlayGameNow();
}

void CatapultBridge::OnSceneLoadedAndActivated(const std::string& sceneName) {
    if (sceneName != sceneLoader->SceneName) return;
    if (!questionTuple) return sceneLoader->EndWaiting();
    bus->Publish(SignalsCatapult::cmd_Activate_Scene_Parent, *questionTuple);
    bus->Publish(SignalsCatapult::cmd_Set_Player_Movement_Enabled, !questionTuple->hasOnboarding);
}

void CatapultBridge::DisableGame() {
    questionTuple.reset();
    bus->Publish(SignalsCatapult::cmd_Deactivate_Scene_Parent);
    if (const Ref<Node> scene = sceneLoader->Scene()) node->stage.Shared<CameraStack>().Close(*scene);
    node->stage.clock.scale = 1;
}

void CatapultParentAlwaysActive::ActivateScene(const CatapultQuestionTuple& tuple) {
    GameParent->SetActive(true);
    catapultScreen->ApplyModel(tuple);
    screenHud->EndTransactionIfContains(SceneAdditiveSignals::txn_AdditiveLoader_Scene_Load);
}

}  // namespace Kelmo::Catapult
