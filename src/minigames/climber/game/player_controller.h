// The climber: runs from wall to wall by itself, jumps up through platforms, slides down walls and kicks off them.
#pragma once

#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "minigames/climber/game/audio_controller.h"
#include "ui/avatars/avatar_3d_controller.h"

namespace Kelmo::App::Climber {

// The one button: a finger on the game, the space bar, W or the arrow up.
struct InputController {
    static bool AirTimeStarted(Stage&);
    static bool AirTimeEnded(Stage&);
};

class PlayerController : public BehaviourV2, public ContactHandler {
    DESCRIBED
public:
    bool Grounded() const { return grounded; }
    bool WallSlide() const { return wallSlide; }
    float Speed() const { return gameManager->playerSpeed * direction; }

    Ref<AudioController> audioController;

private:
    static constexpr float wallParticleRepeatTimerMax = 0.1f;
    static constexpr Vec3 leftFacingRotation{0, 255, 0}, rightFacingRotation{0, 115, 0};

    void AfterAwake() override;
    void OnStarted() override { audioController->PlayBackgroundMusic(ClimberAudioClips::background); }
    void OnEnabled() override { gameManager->gameEnded.Add(*this, [this] { DisableMovement(); }); }
    void OnDisabled() override { gameManager->gameEnded.Remove(*this); }
    void OnDestroyed() override;
    void OnUpdate(float) override;
    void OnPhysicsStep(float seconds) override;
    void OnTriggerEnter(const Contact&) override;

    void DisableMovement() { node->Destroy(); }
    void Jump();
    void Run();
    void Fly(float seconds);
    void SetGrounded(bool);
    void StartWallSlide();
    void ChangeDirections();
    void Face() { meshRootTransform->rotation = direction < 0 ? leftFacingRotation : rightFacingRotation; }
    void PlayWallBumpParticle(Vec3 point);
    void KeepPlayingWallBump(float seconds);

    bool IsGrounded() const { return canGroundJump && TouchesPlatform(groundCheckOrigins, -1); }
    bool IsJumpingThroughPlatform() const { return TouchesPlatform(upperPlatformCheckOrigins, 1); }
    bool TouchesPlatform(const std::vector<Ref<Node>>& probes, float upwards) const;
    std::optional<Hit> IsWallInFront() const;

    void GameManagerOnAvatarLoad(const std::string& avatar, const GameManager::Loaded&);
    void AvatarModelState(bool isLoaded);
    void SetAnimation(EAvatarAnimation);

    Ref<GameManager> gameManager;
    Ref<Puffs> wallBumpParticles;
    Ref<Rigidbody> thisRigidbody;
    std::vector<Ref<Node>> groundCheckOrigins, upperPlatformCheckOrigins;  // from left to right
    Ref<Node> meshRootTransform;
    float wallSlideCheck = 0.6f;
    Ref<Avatar3DController> avatar3DController;

    Ref<Physics> physics;
    float direction = 1;
    Vec3 currentVel;
    double jumpStartTime = 0;
    std::optional<double> triedJumpingTime;  // of a press while no jump was possible
    float wallParticleRepeatTimerCurrent = 0;
    bool hasAirTime = false;    // holding the button still lifts it
    bool canGroundJump = true;  // not from the take-off to the top of a jump
    bool grounded = false, wallSlide = false, wasInAir = false;
    bool isAvatarLoaded = false;
};

}  // namespace Kelmo::App::Climber
