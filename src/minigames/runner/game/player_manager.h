// The run itself: forward along three lanes, with jumps and slides, to the finish or to a mishap.
#pragma once

#include "minigames/runner/game/camera_controller.h"
#include "minigames/runner/game/end_screen_manager.h"
#include "minigames/runner/game/on_boarding.h"
#include "ui/avatars/avatar_3d_controller.h"

#include <queue>

namespace Kelmo::Runner {

// Movement is split between two nodes: the pivot has depth and height, the body in it has the
// sideways place. So a jump and a lane change can run together without writing to the same
// coordinate.
class ThreeWayQPlayerManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr float DISPLACEMENT_X = 6;  // from lane to lane

    bool IsJumping() const { return isJumping; }
    bool IsSliding() const { return isSliding; }
    bool IsFalling() const { return isFalling; }
    bool IsLevelEnding() const { return isLevelEnding; }
    bool IsOnBoarding() const { return onBoardingManager->IsOnBoarding(); }
    int CoinsCollected() const { return coinsCollected; }

    // The first flag chooses between a shock on the spot and a drop; the second one adds a sound.
    void TakeHitWithBlock(bool isOverGround, bool isLaserBeam);
    void StandsOnGround();  // here a fall will end
    void Fall();
    // While this is set, passing the end point does not win.
    void SetIsFalling(bool on) { isFalling = on; }
    void IncreaseCoins();
    void ShowSwipeOnBoarding(const OnBoardingTriggerManager&);  // if that hint is due
    // Blocks the next action until it is done, whichever node it moves.
    Routine MoveOverSeconds(Ref<Node> objectToMove, float end, float seconds);  // sideways

    static float MinMaxNormalization(float val, float min, float max);

private:
    // Seconds from StartRunner in which the runner stands still and no swipe is read.
    static constexpr float TIME_TO_ACTIVATE_INPUT = 4;
    static constexpr std::size_t MAX_ACTIONS_QUEUE_SIZE = 2;  // one more is still taken

    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float seconds) override;

    void StartRunner() { Start(ActivateInput()); }
    Routine ActivateInput();
    // The end point of the track announces itself by signal as it awakes.
    void RegisterEndPoint(const Ref<Node>& point) { endPoint = point; }
    // Nobody waits for this avatar, hence no callback.
    void SetUserAvatar(const std::string& name) { GameManagerOnAvatarLoad(name, nullptr); }
    void GameManagerOnAvatarLoad(const std::string& name, const RunnerGameManager::Loaded&);
    void CollectData();

    GameAction ProcessInput();
    void CarryOut(GameAction);
    void MoveRight();
    void MoveLeft();
    void ChangeLane(int by, const char* sound);
    void Jump();
    void SetJumping(bool);
    void Slide();
    void StartSlide();

    // The push is a force forward: 0 after a hit, 1000 at a gap.
    void Drop(float push);
    void ClimbOut();
    void Win();
    void SetLevelEnd(bool isWin);
    void Show(EAvatarAnimation);
    void Play(const char* sound);

    // The track puts its high coins 6 above the low ones to match jumpHeight, so change them
    // together.
    float Movetime = 0.16f, Speed = 27, jumpHeight = 6;
    Ref<Node> characterPivot;  // travels and jumps
    Ref<Node> Kelmo;           // the body in it, which changes lanes
    Ref<Node> DashPuffs, shadow;
    Ref<ThreeWayQCameraController> cameraController;
    Ref<InputManager> keyboardInputManager, touchInputManager;
    Ref<ThreeWayQOnBoardingManager> onBoardingManager;
    Ref<ThreeWayQEndScreenManager> endScreenManager;
    Ref<RunnerGameManager> runnerGameManager;
    Ref<Avatar3DController> avatar3DController;

    bool isJumping = false, isSliding = false, isFalling = false, isLevelEnding = false;
    // The second flag is lent to the on-boarding manager, which can hold the runner with it.
    bool _isProcessInput = false, _isCanMoveForward = false, _isMovingOverSeconds = false;
    // Times DISPLACEMENT_X it gives the place of the body: -1 stands for x = -6.
    int _currentLane = 0;  // from -1 at the left
    int coinsCollected = 0;
    Vec3 StartPoint, footing;
    Ref<Node> endPoint;
    // Keeps swipes made during a lane change, in their order.
    std::queue<GameAction> actionsQueue;
    Ref<Sequence> jumpSequence, slideSequence;
};

}  // namespace Kelmo::Runner
