// On a child's first run of a level, the runner waits at each hint until the swipe that is shown has been made.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "minigames/runner/game/input_managers.h"

namespace Kelmo::Runner {

enum class GameAction { None, MoveRight, MoveLeft, Jump, Slide };  // in the order of their swipes

// On the box across the track at which a hint is due.
class OnBoardingTriggerManager : public Component {
    DESCRIBED
public:
    SwipeType SwipeTypeTrigger = SwipeType::None;
};

class ThreeWayQOnBoardingManager : public BehaviourV2 {
    DESCRIBED
public:
    bool IsOnBoarding() const { return isOnBoarding; }
    void ShowSwipeOnBoarding(bool isLevelEnding, bool& isCanMoveForward, SwipeType);
    GameAction FunnelInputForAction(const InputManager&, bool& isCanMoveForward);

private:
    void SetIsOnBoarding(bool on) { isOnBoarding = on; }
    void SetOnBoardingAnimator(const Ref<Animator>& animator) { SwipeBoardingAnim = animator; }
    bool IsBoardingFilterOk(SwipeType, bool& isCanMoveForward);

    bool isOnBoarding = false;
    Ref<Animator> SwipeBoardingAnim;
    SwipeType _onBoardingSwipeWaited = SwipeType::None;
};

// For a hint's animation that has held up another one.
class SwipesReturnToMain : public Component {
    DESCRIBED
    void ResumeMainTimeline() { MainTimeline->SetEnabled(true); }

    Ref<Animator> MainTimeline;
};

}  // namespace Kelmo::Runner
