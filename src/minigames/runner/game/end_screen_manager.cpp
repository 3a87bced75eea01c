#include "minigames/runner/game/end_screen_manager.h"

#include "engine/scene/setting.h"
#include "minigames/hosting/game_parts.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQEndScreenManager, property<&T::_sfxManager>("SfxObj"))

void ThreeWayQEndScreenManager::LoadEndScreen(bool isWin) {
    using namespace SignalsThreeWayQ;
    bus->Publish(cmd_EndOfLevel_End_Detected, isWin);
    isFarPlaneExpanding = true;
    _sfxManager->CrossFadeToSfxLevelEnd(isWin ? Runner_clip_End_loop : Runner_clip_Lose);
    Start(Announce(isWin));
}

Routine ThreeWayQEndScreenManager::Announce(bool isWin) {
    co_await RealSeconds(isWin ? 3 : 1.7f);
    bus->Publish(SignalsThreeWayQ::cmd_Game_Finished, isWin);
}

void ThreeWayQEndScreenManager::OnUpdate(float seconds) {
    if (isFarPlaneExpanding) camera->far = MovedTowards(camera->far, FAR_PLANE_EXPANDED, SPEED_FAR_PLANE * seconds);
}

}  // namespace Kelmo::Runner
