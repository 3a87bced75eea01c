#include "minigames/runner/game/level_holder.h"

#include "engine/scene/setting.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQManager)
DESCRIBE(ThreeWayQParentAlwaysActive,
    property<&T::levels>(),
    on<&T::ActivateScene>(SignalsThreeWayQ::cmd_Activate_Scene_Parent),
    on<&T::DeactivateScene>(SignalsThreeWayQ::cmd_Deactivate_Scene_Parent))

void ThreeWayQParentAlwaysActive::ActivateScene(int levelIndex) {
    logger->Debug("Launching runner level={0}", levelIndex);
    if (levelIndex < 0 || levelIndex >= std::ssize(levels)) {
        logger->Error("Trying to load =\"{0}\" which is out of scope", levelIndex);
        levelIndex = 0;
    }
    DeactivateScene();
    loadedLevel = node->stage.templates.Instantiate("runner_run", *node);
    loadedLevel->GetBelow<RunnerTrack>()->Lay(levels[levelIndex]);
}

// At once, or it would take the sounds of the next run with it.
void ThreeWayQParentAlwaysActive::DeactivateScene() {
    if (const Ref<Node> level = std::exchange(loadedLevel, nullptr)) level->DestroyNow();
}

void ThreeWayQManager::OnEnabled() {
    node->stage.clock.scale = 1;
    bus->Publish(SignalsThreeWayQ::cmd_On_Scene_Loaded);
}

}  // namespace Kelmo::Runner
