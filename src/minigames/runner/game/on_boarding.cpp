#include "minigames/runner/game/on_boarding.h"

#include "engine/scene/setting.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(OnBoardingTriggerManager, property<&T::SwipeTypeTrigger>())
DESCRIBE(SwipesReturnToMain, property<&T::MainTimeline>(), action<&T::ResumeMainTimeline>())
DESCRIBE(ThreeWayQOnBoardingManager,
    on<&T::SetIsOnBoarding>(SignalsThreeWayQ::cmd_Setter_Boarding_State),
    on<&T::SetOnBoardingAnimator>(SignalsThreeWayQ::cmd_Setter_Boarding_Animator))

void ThreeWayQOnBoardingManager::ShowSwipeOnBoarding(bool isLevelEnding, bool& isCanMoveForward, SwipeType swipe) {
    SwipeBoardingAnim->SetEnabled(!isLevelEnding);
    if (isLevelEnding) return;
    _onBoardingSwipeWaited = swipe;
    isCanMoveForward = false;
    SwipeBoardingAnim->SetTrigger(std::string(NameOf(swipe)) + "Trigger");
}

GameAction ThreeWayQOnBoardingManager::FunnelInputForAction(const InputManager& input, bool& isCanMoveForward) {
    const SwipeType swipe = input.CurrentSwipe();
    if (swipe == SwipeType::None || swipe > SwipeType::DownSwipe) return GameAction::None;
    if (!IsBoardingFilterOk(swipe, isCanMoveForward)) return GameAction::None;
    _onBoardingSwipeWaited = SwipeType::None;
    return static_cast<GameAction>(swipe);
}

bool ThreeWayQOnBoardingManager::IsBoardingFilterOk(SwipeType swipe, bool& isCanMoveForward) {
    if (!isOnBoarding || _onBoardingSwipeWaited == SwipeType::None) return true;
    const bool beginsWithJump = _onBoardingSwipeWaited > SwipeType::DownSwipe;
    if (swipe != (beginsWithJump ? SwipeType::UpSwipe : _onBoardingSwipeWaited)) return false;
    SwipeBoardingAnim->SetTrigger("DidAction");
    isCanMoveForward = true;
    return true;
}

}  // namespace Kelmo::Runner
