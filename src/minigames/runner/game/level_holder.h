// What is there of the runner's scene between runs, and what says that one has begun.
#pragma once

#include "minigames/runner/game/track.h"

namespace Kelmo::Runner {

class ThreeWayQParentAlwaysActive : public BehaviourV2 {
    DESCRIBED
    void ActivateScene(int levelIndex);
    void DeactivateScene();

    std::vector<Ref<RunnerLevel>> levels;
    Ref<Node> loadedLevel;
};

class ThreeWayQManager : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;
    void OnDisabled() override { node->stage.clock.scale = 1; }
};

}  // namespace Kelmo::Runner
