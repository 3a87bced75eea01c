/*
 * Turns swipes into lane changes, jumps and slides while it carries the figure forward, until a
 * win, a hit or a fall ends the run. In each frame OnUpdate takes a swipe through the on-boarding
 * manager into a queue, carries out the next action and moves the pivot ahead. Hits, falls, coins
 * and hints are reported from outside through the public methods. SetLevelEnd closes the run: it
 * takes away input and movement and sets isLevelEnding, after which OnUpdate does nothing and Show
 * changes no pose, so the last pose must be set before it.
 */
#include "minigames/runner/game/player_manager.h"

#include "core/audio/audio_signals.h"
#include "core/signals/avatar_signals.h"
#include "core/utilities/extensions.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/setting.h"
#include "mission/minigames/runner_manager.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQPlayerManager,
    property<&T::Movetime, &T::Speed, &T::jumpHeight, &T::characterPivot, &T::Kelmo, &T::DashPuffs, &T::shadow>(),
    property<&T::cameraController, &T::keyboardInputManager, &T::touchInputManager, &T::onBoardingManager>(),
    property<&T::endScreenManager, &T::runnerGameManager, &T::avatar3DController>(),
    on<&T::SetUserAvatar>(Signals3DEssentials::cmd_3dAvatarName),
    on<&T::StartRunner>(SignalsThreeWayQ::cmd_Start_Runner_Web),
    on<&T::RegisterEndPoint>(SignalsThreeWayQ::cmd_EndPoint_Register),
    on<&T::CollectData>(SignalsThreeWayQ::cmd_Collect_Data))

void ThreeWayQPlayerManager::OnEnabled() {
    actionsQueue = {};
    // CollectData later measures from here how much of the way has been run.
    StartPoint = node->StagePosition();
    endScreenManager->SetCamera(cameraController->cam);
    // The handler is bound to this object, so OnDisabled has to remove it under the same key.
    runnerGameManager->avatarLoad.Add(*this, std::bind_front(&ThreeWayQPlayerManager::GameManagerOnAvatarLoad, this));
    StartRunner();
}

void ThreeWayQPlayerManager::OnDisabled() {
    runnerGameManager->avatarLoad.Remove(*this);
    // Both sequences call back into this object, so they must not run on without it.
    SafeKill(jumpSequence, false);
    SafeKill(slideSequence, false);
}

Routine ThreeWayQPlayerManager::ActivateInput() {
    co_await Seconds(TIME_TO_ACTIVATE_INPUT);
    // If the run has already ended during the wait, this must not set the runner moving again.
    _isProcessInput = _isCanMoveForward = !isLevelEnding;
}

void ThreeWayQPlayerManager::GameManagerOnAvatarLoad(const std::string& name, const RunnerGameManager::Loaded& done) {
    // The old avatar goes before the next is asked for, as both would stand below the same node.
    avatar3DController->UnloadAvatar();
    avatar3DController->SetAvatarOrDefault(name, done, *avatar3DController->node, EAvatarAnimation::Run);
}

void ThreeWayQPlayerManager::OnUpdate(float seconds) {
    if (isLevelEnding || seconds <= 0) return;  // what is swiped in a pause does not count
    // Input comes before the step forward: a hint may change _isCanMoveForward through its
    // reference, and that then counts in this same frame.
    if (_isProcessInput) CarryOut(ProcessInput());
    // At a speed of 27 a frame of 0.1 s moves the pivot 2.7 units.
    if (_isCanMoveForward) characterPivot->depth += Speed * seconds;
    DashPuffs->SetActive(_isCanMoveForward && !isJumping);
    // Until an end point has registered there is nothing to pass, and the run just goes on.
    if (!isFalling && endPoint && node->StagePosition().z > endPoint->StagePosition().z) Win();
}

// ---- actions ----

GameAction ThreeWayQPlayerManager::ProcessInput() {
    const bool usesKeys = keyboardInputManager->CurrentSwipe() != SwipeType::None;
    // Keys win over touch when both have a swipe in the same frame.
    const InputManager& input = usesKeys ? *keyboardInputManager : *touchInputManager;
    const GameAction action = onBoardingManager->FunnelInputForAction(input, _isCanMoveForward);
    // With three actions waiting, a further swipe is dropped, so that the runner does not go on
    // obeying old swipes.
    if (action != GameAction::None && actionsQueue.size() <= MAX_ACTIONS_QUEUE_SIZE) actionsQueue.push(action);
    // Only a lane change holds the queue back. A jump does not, so the runner can change lanes in
    // the air, but a second jump taken out then is lost.
    if (_isMovingOverSeconds || actionsQueue.empty()) return GameAction::None;
    const GameAction next = actionsQueue.front();
    actionsQueue.pop();
    return next;
}

void ThreeWayQPlayerManager::CarryOut(GameAction action) {
    switch (action) {
        case GameAction::MoveRight: return MoveRight();
        case GameAction::MoveLeft: return MoveLeft();
        case GameAction::Jump: return Jump();
        case GameAction::Slide: return Slide();
        case GameAction::None: return;
    }
}

void ThreeWayQPlayerManager::MoveRight() { ChangeLane(1, SignalsThreeWayQ::Runner_clip_Move_right); }
void ThreeWayQPlayerManager::MoveLeft() { ChangeLane(-1, SignalsThreeWayQ::Runner_clip_Move_left); }

void ThreeWayQPlayerManager::ChangeLane(int by, const char* sound) {
    // From lane 1 a move right would give 2, so it ends here without sound or movement; from -1 it
    // gives 0 and goes on.
    if (std::abs(_currentLane + by) > 1) return;
    _currentLane += by;
    cameraController->UpdateLane(_currentLane);
    Play(sound);
    Start(MoveOverSeconds(Kelmo, static_cast<float>(_currentLane) * DISPLACEMENT_X, Movetime));
}

// Starts from where the node is now and sets x anew in each frame. The flag stays up until the
// end, and ProcessInput hands out no action meanwhile.
Routine ThreeWayQPlayerManager::MoveOverSeconds(Ref<Node> objectToMove, float end, float seconds) {
    _isMovingOverSeconds = true;
    const float start = objectToMove->position.x;
    for (float elapsed = 0; elapsed < seconds; elapsed += node->stage.clock.seconds) {
        objectToMove->position.x = Between(start, end, elapsed / seconds);
        co_await NextFrame();
    }
    // The loop stops short of the goal: with frames of 0.05 s and 0.16 s to go from 0 to 6, it
    // last sets 5.625.
    objectToMove->position.x = end;
    _isMovingOverSeconds = false;
}

void ThreeWayQPlayerManager::Jump() {
    if (isJumping) return;
    Play(SignalsThreeWayQ::Runner_clip_Move_up);
    SetJumping(true);
    // The height at take-off is also the height of the landing, so a jump must start from the
    // ground.
    const float ground = characterPivot->position.y;
    // Half a second up, a short stay at the top, and down from 0.7 s to 1 s, during one full turn.
    // At a speed of 27 that carries the runner over 27 units, or 2.7 rows of the track.
    jumpSequence = Animate()
        .Append(To<&Node::position, &Vec2::y>(*characterPivot, ground + jumpHeight, 0.5f, ease::OutCubic))
        .Join(By<&Node::rotation, &Vec3::x>(*characterPivot, 360, 1, ease::Linear))
        .Insert(0.7f, [this] { Show(EAvatarAnimation::JumpHandsUp); })
        .Insert(0.7f, To<&Node::position, &Vec2::y>(*characterPivot, ground, 0.3f, ease::InCubic))
        .Call([this] { SetJumping(false); });
}

void ThreeWayQPlayerManager::SetJumping(bool on) {
    isJumping = on;
    // The shadow is hidden in the air and comes back with the landing.
    shadow->SetActive(!on);
    Show(on ? EAvatarAnimation::JumpTucked : EAvatarAnimation::Run);
}

void ThreeWayQPlayerManager::Slide() {
    if (isSliding) return;
    Play(SignalsThreeWayQ::Runner_clip_Move_down);
    // A slide asked for in the air waits for the landing. Until then isSliding is false, and
    // obstacles still count.
    if (jumpSequence && jumpSequence->IsPlaying())
        jumpSequence->WhenDone([this] { StartSlide(); });
    else
        StartSlide();
}

void ThreeWayQPlayerManager::StartSlide() {
    isSliding = true;
    Show(EAvatarAnimation::SlideGroundRight);
    slideSequence = Animate().Wait(0.6f).Call([this] {
        // A jump begun during the slide has its own pose, which this must not replace with
        // running.
        if (!isJumping) Show(EAvatarAnimation::Run);
        isSliding = false;
    });
}

// ---- what it meets ----

void ThreeWayQPlayerManager::IncreaseCoins() {
    Play(SignalsThreeWayQ::Runner_clip_Coin_pickup);
    ++coinsCollected;
    bus->Publish(SignalsThreeWayQ::cmd_Coin_Collected);
}

void ThreeWayQPlayerManager::ShowSwipeOnBoarding(const OnBoardingTriggerManager& hint) {
    // The flag goes along by reference so that the hint can hold the runner.
    if (onBoardingManager->IsDue(hint))
        onBoardingManager->ShowSwipeOnBoarding(isLevelEnding, _isCanMoveForward, hint);
}

void ThreeWayQPlayerManager::TakeHitWithBlock(bool isOverGround, bool isLaserBeam) {
    if (isLevelEnding) return;
    if (isLaserBeam) Play(SignalsThreeWayQ::Runner_clip_Laser_beam_hit);
    cameraController->Shake();
    // Must come before SetLevelEnd, after which Show does nothing. Over a gap the figure drops
    // straight down, without a push.
    isOverGround ? Show(EAvatarAnimation::Electrocute) : Drop(0);
    SetLevelEnd(false);
}

void ThreeWayQPlayerManager::StandsOnGround() {
    // Sideways the body moves, while height and depth belong to the pivot, so the place is put
    // together from both; ClimbOut gives each its part back.
    footing = {Kelmo->position.x, characterPivot->position.y, characterPivot->depth};
}

void ThreeWayQPlayerManager::Fall() {
    if (isLevelEnding) return;
    Play(SignalsThreeWayQ::Runner_clip_Fall);
    Drop(1000);
    SetLevelEnd(false);
}

// The drag keeps it from flying through the other side of the gap.
void ThreeWayQPlayerManager::Drop(float push) {
    Show(EAvatarAnimation::Falling);
    isFalling = true;
    shadow->SetActive(false);
    Rigidbody& body = node->Add<Rigidbody>();
    body.settings.drag = 4;
    body.AddForce(node->Forward() * push);
    Animate().Wait(0.9f).Call([this] { ClimbOut(); });
}

// Nobody is gone for good: the figure stands at the edge again, as sorry as after a bump.
void ThreeWayQPlayerManager::ClimbOut() {
    // Physics has to let go of the figure before it is put back.
    node->Get<Rigidbody>()->SetEnabled(false);
    Kelmo->position.x = footing.x;
    characterPivot->depth = footing.z;
    // Set directly, as the level has ended by now and Show would ignore it.
    avatar3DController->SetAnimation(EAvatarAnimation::Electrocute);
    Animate().Append(To<&Node::position, &Vec2::y>(*characterPivot, footing.y, 0.4f, ease::OutBack));
    shadow->SetActive(true);
}

// ---- the end ----

void ThreeWayQPlayerManager::Win() {
    Show(EAvatarAnimation::Celebration);
    Animate().Append(To<&Node::rotation, &Vec3::y>(*avatar3DController->node, 195, 0.4f));
    // Comes after the celebration has been shown, for the same reason as in TakeHitWithBlock.
    SetLevelEnd(true);
    cameraController->SetPropOnEnd();
}

void ThreeWayQPlayerManager::SetLevelEnd(bool isWin) {
    _isCanMoveForward = _isProcessInput = false;
    isLevelEnding = true;
    DashPuffs->SetActive(false);
    endScreenManager->LoadEndScreen(isWin);
}

float ThreeWayQPlayerManager::MinMaxNormalization(float val, float min, float max) {
    // Clamps to 0 and 1 outside the range; 150 between 0 and 600 gives 0.25.
    return val < min ? 0 : val > max ? 1 : (val - min) / std::abs(max - min);
}

void ThreeWayQPlayerManager::CollectData() {
    const float share = MinMaxNormalization(node->StagePosition().z, StartPoint.z, endPoint->StagePosition().z);
    // The share goes out as whole percent, cut off and not rounded: 0.257 becomes 25.
    bus->Publish(SignalsThreeWayQ::cmd_Collect_Data_Params,
                 App::Mission::CollectDataPackage{static_cast<int>(share * 100), coinsCollected});
}

// A jump that lands after the end must not set it running again.
void ThreeWayQPlayerManager::Show(EAvatarAnimation animation) {
    if (!isLevelEnding) avatar3DController->SetAnimation(animation);
}

void ThreeWayQPlayerManager::Play(const char* sound) { bus->Publish(AudioSignals::cmd_Sfx_Play, sound); }

}  // namespace Kelmo::Runner
