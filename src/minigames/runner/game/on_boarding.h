// The runner waits at a hint until the swipe that is shown has been made. A hint comes on a child's first run of its
// level, and again until its move has worked.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "minigames/runner/game/input_managers.h"
#include "net/storage/player_pref_manager.h"

namespace Kelmo::Runner {

enum class GameAction { None, MoveRight, MoveLeft, Jump, Slide };  // in the order of their swipes

// On the box across the track at which a hint is due.
class OnBoardingTriggerManager : public Component {
    DESCRIBED
public:
    SwipeType SwipeTypeTrigger = SwipeType::None;
    bool isReminder = false;
};

class ThreeWayQOnBoardingManager : public BehaviourV2 {
    DESCRIBED
public:
    bool IsOnBoarding() const { return bool(SwipeBoardingAnim); }  // a page that hosts the game shows no hints
    bool IsDue(const OnBoardingTriggerManager&);
    void ShowSwipeOnBoarding(bool isLevelEnding, bool& isCanMoveForward, const OnBoardingTriggerManager&);
    GameAction FunnelInputForAction(const InputManager&, bool& isCanMoveForward);

private:
    static constexpr float patience = 12;  // seconds, with a reminder and with who has run this level before

    void SetIsOnBoarding(bool on) { isFirstRun = on; }
    void SetOnBoardingAnimator(const Ref<Animator>& animator) { SwipeBoardingAnim = animator; }
    void WhenLevelEnds();

    bool MustWait(const OnBoardingTriggerManager& hint) const { return isFirstRun && !hint.isReminder; }
    bool HasWorked(SwipeType);
    void RememberOnceItHasWorked(SwipeType);
    bool IsBoardingFilterOk(SwipeType, bool& isCanMoveForward);
    void GoOn(bool& isCanMoveForward, const std::string& nextHint);

    Laizy<PlayerPrefManager> playerPrefManager;
    bool isFirstRun = false;
    Ref<Animator> SwipeBoardingAnim;
    SwipeType _onBoardingSwipeWaited = SwipeType::None;
    double waitsUntil = 0;          // game time
    bool showsSecondSwipe = false;  // of two, while the runner is in the air
    Ref<Sequence> proof;
};

// For a hint's animation that has held up another one.
class SwipesReturnToMain : public Component {
    DESCRIBED
    void ResumeMainTimeline() { MainTimeline->SetEnabled(true); }

    Ref<Animator> MainTimeline;
};

}  // namespace Kelmo::Runner
