#include "minigames/runner/game/on_boarding.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(OnBoardingTriggerManager, property<&T::SwipeTypeTrigger, &T::isReminder>())
DESCRIBE(SwipesReturnToMain, property<&T::MainTimeline>(), action<&T::ResumeMainTimeline>())
DESCRIBE(ThreeWayQOnBoardingManager,
    inject<&T::playerPrefManager>(),
    on<&T::SetIsOnBoarding>(SignalsThreeWayQ::cmd_Setter_Boarding_State),
    on<&T::SetOnBoardingAnimator>(SignalsThreeWayQ::cmd_Setter_Boarding_Animator),
    on<&T::WhenLevelEnds>(SignalsThreeWayQ::cmd_EndOfLevel_End_Detected))

// ---- which hints ----

bool ThreeWayQOnBoardingManager::IsDue(const OnBoardingTriggerManager& hint) {
    return MustWait(hint) || !HasWorked(hint.SwipeTypeTrigger);
}

// Lane changes are learnt in pairs, or a hint might leave the child in a side lane.
bool ThreeWayQOnBoardingManager::HasWorked(SwipeType swipe) {
    const auto isKnown = [&](SwipeType each) {
        return playerPrefManager->HasRunnerMoveWorked(std::string(NameOf(each)));
    };
    const bool changesLane = swipe == SwipeType::RightSwipe || swipe == SwipeType::LeftSwipe;
    return changesLane ? isKnown(SwipeType::RightSwipe) && isKnown(SwipeType::LeftSwipe) : isKnown(swipe);
}

// When the runner has got past what the move was for.
void ThreeWayQOnBoardingManager::RememberOnceItHasWorked(SwipeType swipe) {
    proof = Animate().Wait(1.5f);
    proof->Call([this, swipe] { playerPrefManager->RememberRunnerMove(std::string(NameOf(swipe))); });
}

void ThreeWayQOnBoardingManager::WhenLevelEnds() {
    SafeKill(proof);
    if (SwipeBoardingAnim) SwipeBoardingAnim->SetTrigger("DidAction");
}

// ---- one hint ----

void ThreeWayQOnBoardingManager::ShowSwipeOnBoarding(bool isLevelEnding, bool& isCanMoveForward,
                                                     const OnBoardingTriggerManager& hint) {
    SwipeBoardingAnim->SetEnabled(!isLevelEnding);
    if (isLevelEnding) return;
    _onBoardingSwipeWaited = hint.SwipeTypeTrigger;
    waitsUntil = MustWait(hint) ? INFINITY : node->stage.clock.game + patience;
    isCanMoveForward = showsSecondSwipe = false;
    SwipeBoardingAnim->SetTrigger(std::string(NameOf(hint.SwipeTypeTrigger)) + "Trigger");
}

GameAction ThreeWayQOnBoardingManager::FunnelInputForAction(const InputManager& input, bool& isCanMoveForward) {
    if (_onBoardingSwipeWaited != SwipeType::None && node->stage.clock.game > waitsUntil)
        GoOn(isCanMoveForward, "DidAction");
    const SwipeType swipe = input.CurrentSwipe();
    if (swipe == SwipeType::None || swipe > SwipeType::DownSwipe) return GameAction::None;
    return IsBoardingFilterOk(swipe, isCanMoveForward) ? static_cast<GameAction>(swipe) : GameAction::None;
}

// Of two swipes, the runner waits for the first only: the second is due while it is in the air.
bool ThreeWayQOnBoardingManager::IsBoardingFilterOk(SwipeType swipe, bool& isCanMoveForward) {
    const SwipeType waited = _onBoardingSwipeWaited;
    if (waited == SwipeType::None) {
        if (std::exchange(showsSecondSwipe, false)) SwipeBoardingAnim->SetTrigger("DidAction");
        return true;
    }
    const bool isFirstOfTwo = waited > SwipeType::DownSwipe;
    if (swipe != (isFirstOfTwo ? SwipeType::UpSwipe : waited)) return false;
    showsSecondSwipe = isFirstOfTwo;
    RememberOnceItHasWorked(waited);
    GoOn(isCanMoveForward, !isFirstOfTwo                            ? "DidAction"
                           : waited == SwipeType::UpAndRightSwipe ? "RightSwipeTrigger"
                                                                    : "LeftSwipeTrigger");
    return true;
}

void ThreeWayQOnBoardingManager::GoOn(bool& isCanMoveForward, const std::string& nextHint) {
    _onBoardingSwipeWaited = SwipeType::None;
    isCanMoveForward = true;
    SwipeBoardingAnim->SetTrigger(nextHint);
}

}  // namespace Kelmo::Runner
