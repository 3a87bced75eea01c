/*
 * Moves the climber from one button and the surfaces its rays meet. OnUpdate turns presses into
 * jumps, while OnPhysicsStep reads the body's velocity, lets Run or Fly change it, writes it back
 * and reports the height. The two share the flags grounded, wallSlide, canGroundJump and
 * hasAirTime. Both do nothing until the game is playing, and the end of the game destroys the
 * node.
 */
#include "minigames/climber/game/player_controller.h"

#include "core/signals/avatar_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/game_keys.h"
#include "engine/scene/setting.h"
#include "minigames/climber/game/decorations.h"
#include "minigames/hosting/game_view.h"
#include "ui/avatars/kelmo_layers.h"

namespace Kelmo::App::Climber {

DESCRIBE(PlayerController,
    property<&T::gameManager, &T::wallBumpParticles, &T::thisRigidbody, &T::meshRootTransform>(),
    property<&T::groundCheckOrigins, &T::upperPlatformCheckOrigins, &T::wallSlideCheck, &T::avatar3DController>(),
    on<&T::DisableMovement>(ClimberSignals::cmd_Close),
    on<&T::AvatarModelState>(Signals3DEssentials::cmd_model_loaded))

bool InputController::AirTimeStarted(Stage& stage) {
    const GameKeys& keys = stage.Shared<GameKeys>();
    const auto presses = [](const Pointer& pointer) { return pointer.wentDown && GameView::IsUnder(pointer); };
    return keys.WentDown(GameKey::Space) || keys.WentDown(GameKey::Up) ||
           std::ranges::any_of(stage.pointers.All(), presses);
}

bool InputController::AirTimeEnded(Stage& stage) {
    const GameKeys& keys = stage.Shared<GameKeys>();
    // Unlike a press, a release counts wherever the pointer is, so a finger that has slid off the
    // game still ends the lift.
    return keys.WentUp(GameKey::Space) || keys.WentUp(GameKey::Up) ||
           std::ranges::any_of(stage.pointers.All(), &Pointer::wentUp);
}

void PlayerController::AfterAwake() {
    physics = Physics::Of(*node);
    gameManager->avatarLoad.Add(*this, std::bind_front(&PlayerController::GameManagerOnAvatarLoad, this));
}

void PlayerController::OnDestroyed() {
    if (audioController) audioController->StopClip(ClimberAudioClips::wallSlide);
}

// ---- jumping ----

void PlayerController::OnUpdate(float) {
    if (!gameManager->IsPlaying) return;
    const double now = node->stage.clock.game;
    if (InputController::AirTimeStarted(node->stage)) triedJumpingTime = now;
    // A press shortly before landing is kept. With a preJumpTime of 0.25, a press at 10.0 still
    // jumps on a landing at 10.2, but not at 10.25.
    const bool wantsJump = triedJumpingTime && now - *triedJumpingTime < gameManager->preJumpTime;
    if (wantsJump && ((grounded && canGroundJump) || wallSlide)) Jump();
    // This follows the jump, so a press and release within one frame give a jump without extra
    // lift.
    if (InputController::AirTimeEnded(node->stage)) hasAirTime = false;
}

void PlayerController::Jump() {
    const bool isFromWall = std::exchange(wallSlide, false);
    // The turn comes before the velocity is set, since Speed() takes its sign from direction.
    // Setting the vertical speed to 0 keeps a slide down the wall from weakening the kick.
    if (isFromWall) ChangeDirections();
    thisRigidbody->SetVelocity({Speed(), 0, 0});
    thisRigidbody->AddImpulse(isFromWall ? Vec3{1.5f * direction, gameManager->wallSlideJumpForce}
                                         : Vec3{direction, gameManager->jumpForce});
    hasAirTime = true;
    // IsGrounded depends on this too, so the floor just left, still within reach of the probes,
    // does not count as a landing.
    canGroundJump = false;
    jumpStartTime = node->stage.clock.game;
    triedJumpingTime.reset();
    SetAnimation(Random::Below(2) == 0 ? EAvatarAnimation::JumpTucked : EAvatarAnimation::JumpHandsUp);
    audioController->PlayJump();
}

// ---- moving ----

void PlayerController::OnPhysicsStep(float seconds) {
    if (!gameManager->IsPlaying) return;
    // The old velocity is looked at before it is replaced. A change from 0.4 to -0.1 marks the top
    // of the jump, and from there the climber can land again.
    const bool wasRising = currentVel.y > 0;
    currentVel = thisRigidbody->Velocity();
    if (wasRising && currentVel.y <= 0) canGroundJump = true;

    SetGrounded(IsGrounded());
    if (IsJumpingThroughPlatform()) audioController->PlayJumpThroughPlatform();
    grounded ? Run() : Fly(seconds);
    thisRigidbody->SetVelocity(currentVel);
    gameManager->OnHeightReached(node->StagePosition().y);
}

void PlayerController::Run() {
    wallSlide = false;
    currentVel.x = Speed();
    if (const std::optional<Hit> wall = IsWallInFront()) {
        ChangeDirections();
        PlayWallBumpParticle(wall->point);
    }
    // Fly sets wasInAir, so the landing sound comes on the first step on the ground and not on
    // those after it.
    if (!std::exchange(wasInAir, false)) return;
    audioController->StopClip(ClimberAudioClips::wallSlide);
    audioController->PlayLandOnPlatform();
}

void PlayerController::Fly(float seconds) {
    if (node->stage.clock.game - jumpStartTime > gameManager->airTime) hasAirTime = false;
    // The lift needs the button held, airTime not yet over and the body still rising. A force of
    // 20 over a step of 0.02 s adds 0.4 to the speed.
    if (hasAirTime && currentVel.y > 0) currentVel.y += gameManager->airTimeForce * seconds;
    // No wall is looked for during a slide, so its animation and sound are not started again on
    // each step.
    if (const std::optional<Hit> wall = wallSlide ? std::nullopt : IsWallInFront()) {
        StartWallSlide();
        PlayWallBumpParticle(wall->point);
    }
    if (wallSlide && currentVel.y < 0) {
        // Downward speeds are negative, so the greater one is the slower fall: with a limit of -2,
        // -5 becomes -2 and -1 stays.
        currentVel.y = std::max(currentVel.y, gameManager->wallSlideVelocity);
        KeepPlayingWallBump(seconds);
    }
    wasInAir = true;
}

void PlayerController::SetGrounded(bool on) {
    // Just the change from air to ground gets past here, so the run animation is not restarted on
    // each step.
    if (std::exchange(grounded, on) || !on) return;
    SetAnimation(EAvatarAnimation::Run);
    Face();
}

void PlayerController::StartWallSlide() {
    wallSlide = true;
    SetAnimation(direction > 0 ? EAvatarAnimation::WallSlideLeft : EAvatarAnimation::WallSlideRight);
    meshRootTransform->rotation = {0, direction < 0 ? 180.0f : -180.0f, 0};
    audioController->PlayClip(ClimberAudioClips::wallSlide);
}

void PlayerController::ChangeDirections() {
    // The sign changes first because Face() reads it.
    direction = -direction;
    audioController->PlayWallBump();
    Face();
}

// They fly away from the wall.
void PlayerController::PlayWallBumpParticle(Vec3 point) {
    wallBumpParticles->node->SetStagePosition(point);
    wallBumpParticles->drift = (node->StagePosition() - point).Normalized() * 1.5f;
    wallBumpParticles->Play();
}

void PlayerController::KeepPlayingWallBump(float seconds) {
    wallParticleRepeatTimerCurrent += seconds;
    // This adds up time spent sliding down, which gives about ten puffs a second.
    if (wallParticleRepeatTimerCurrent < wallParticleRepeatTimerMax) return;
    wallParticleRepeatTimerCurrent = 0;
    wallBumpParticles->Play();
}

// ---- what it meets ----

// The probes fan out.
bool PlayerController::TouchesPlatform(const std::vector<Ref<Node>>& probes, float upwards) const {
    // Three probes aim at -1, 0 and 1 sideways, in the order of the list, so it must run from left
    // to right for the outer rays to point outwards. An empty list touches nothing.
    for (float sideways = -1; const Ref<Node>& probe : probes)
        if (physics->Raycast({probe->StagePosition(), {sideways++, upwards}}, 0.1f, {KelmoLayers::GroundLayer()}))
            return true;
    return false;
}

std::optional<Hit> PlayerController::IsWallInFront() const {
    return physics->Raycast({node->StagePosition(), node->Right() * direction}, wallSlideCheck,
                            {KelmoLayers::WallLayer()});
}

void PlayerController::OnTriggerEnter(const Contact& contact) {
    // Other triggers are ignored: a coin is known by its CoinController.
    if (!gameManager->IsPlaying || !contact.other->node->Get<CoinController>()) return;
    gameManager->OnCoinEarned(*contact.other->node);
    audioController->PlayCoin();
}

// ---- its looks ----

void PlayerController::GameManagerOnAvatarLoad(const std::string& avatar, const GameManager::Loaded& callback) {
    const auto loaded = [this, callback](const Ref<Node>& figure) {
        // The figure is marked as loaded before the callback runs, so animations asked for from
        // then on reach it.
        AvatarModelState(true);
        if (callback) callback(figure);
    };
    avatar3DController->SetAvatar(avatar, Guarded(*this, loaded), *avatar3DController->node, EAvatarAnimation::Run);
}

void PlayerController::AvatarModelState(bool isLoaded) {
    if (!avatar3DController->ActiveAvatar()) return;
    isAvatarLoaded = isLoaded;
    avatar3DController->ActiveAvatar()->rotation = {};
}

void PlayerController::SetAnimation(EAvatarAnimation animation) {
    // Requests made before a figure is there are dropped; it is loaded with Run as its first
    // animation.
    if (isAvatarLoaded) avatar3DController->SetAnimation(animation);
}

}  // namespace Kelmo::App::Climber
