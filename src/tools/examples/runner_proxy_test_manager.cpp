#include "tools/examples/runner_proxy_test_manager.h"

#include "core/signals/game_signals.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::TDD {

using namespace App::Mission;

DESCRIBE(ThreeWayQProxyScreenTestingManager,
    extends<ComponentTesterV2>(),
    property<&T::IS_ON_BOARDING, &T::VeilAndButtonGo, &T::BoardingAnimator>(),
    action<&T::ApplyModel, &T::WhenCoinCollected>())

void ThreeWayQProxyScreenTestingManager::OnStarted() {
    SetIsOnBoarding(IS_ON_BOARDING);
    bus->Publish(GameSignals::cmd_lane_chooser_question_proxy_show);
}

void ThreeWayQProxyScreenTestingManager::SetIsOnBoarding(bool isOnBoarding) {
    bus->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_Animator, BoardingAnimator);
    bus->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_State, isOnBoarding);
}

}  // namespace Kelmo::TDD
