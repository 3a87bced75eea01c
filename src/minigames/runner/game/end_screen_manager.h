// Gives the child a moment to see how a run has ended, and then says that it is over.
#pragma once

#include "engine/world/world_camera.h"
#include "minigames/runner/game/sfx_manager.h"

namespace Kelmo::Runner {

class ThreeWayQEndScreenManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float SPEED_FAR_PLANE = 100, FAR_PLANE_EXPANDED = 600;

    void SetCamera(const Ref<WorldCamera>& value) { camera = value; }
    void LoadEndScreen(bool isWin);

private:
    void OnUpdate(float seconds) override;
    Routine Announce(bool isWin);

    Ref<ThreeWayQSfxManager> _sfxManager;
    Ref<WorldCamera> camera;
    bool isFarPlaneExpanding = false;
};

}  // namespace Kelmo::Runner
