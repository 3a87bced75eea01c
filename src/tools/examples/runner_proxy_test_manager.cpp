#include "tools/examples/runner_proxy_test_manager.h"

#include "core/signals/game_signals.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::TDD {

using namespace App::Mission;

DESCRIBE(ThreeWayQProxyScreenTestingManager,
    extends<ComponentTesterV2>(),
    property<&T::IS_ON_BOARDING, &T::VeilAndButtonGo, &T::BoardingAnimator>(),
    action<&T::ApplyModel, &T::WhenCoinCollected, &T::Play>(),
    on<&T::WhenSceneIsLoaded>(SignalsThreeWayQ::cmd_On_Scene_Loaded))

void ThreeWayQProxyScreenTestingManager::OnStarted() {
    SetIsOnBoarding(IS_ON_BOARDING);
    bus->Publish(GameSignals::cmd_lane_chooser_question_proxy_show);
}

void ThreeWayQProxyScreenTestingManager::Play() {
    constexpr int level = 0;
    VeilAndButtonGo->SetActive(false);
    bus->Publish(SignalsThreeWayQ::cmd_Disable_Game);  // the run before
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Play_Game, level);
}

void ThreeWayQProxyScreenTestingManager::SetIsOnBoarding(bool isOnBoarding) {
    bus->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_Animator, BoardingAnimator);
    bus->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_State, isOnBoarding);
}

}  // namespace Kelmo::TDD
