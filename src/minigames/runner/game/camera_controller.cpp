#include "minigames/runner/game/camera_controller.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_parts.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(ThreeWayQCameraController,
    property<&T::Player, &T::runnerGameData, &T::SmoothTimeZ, &T::SmoothTimeX, &T::DISPLACEMENT_VECTOR>(),
    property<&T::DampingLookAt, &T::OnWinAngleRotationSpeed, &T::targetLookOffset>())

void ThreeWayQCameraController::OnEnabled() {
    node->SetStagePosition(Subject() + Offset());
    node->SetStageRotation(Aim());
    runnerGameData->camera = cam;
    bus->Publish(SignalsThreeWayQ::cmd_Set_Camera_Stack);
}

void ThreeWayQCameraController::OnUpdate(float seconds) {
    constexpr Vec2 leastFieldOfView{42, 58};
    cam->fieldOfView = std::max(leastFieldOfView.y, VerticalFieldOfView(leastFieldOfView.x, cam->Aspect()));
    if (seconds <= 0) return;
    _isLevelEnded ? Circle(seconds) : Follow(seconds);
    node->SetStageRotation(Between(node->StageRotation(), Aim(), std::min(seconds * DampingLookAt, 1.0f)));
}

// The second smoothing moves nothing: it only brakes the first.
void ThreeWayQCameraController::Follow(float seconds) {
    const Vec3 target = Subject() + Offset();
    const Vec3 place = SmoothDamp(node->StagePosition(), target, velocity, SmoothTimeZ / 60, seconds);
    node->SetStagePosition(place);
    SmoothDamp(place, target, velocity, SmoothTimeX, seconds);
}

// The winner turns with it, and so goes on looking at the child.
void ThreeWayQCameraController::Circle(float seconds) {
    const float degrees = OnWinAngleRotationSpeed * seconds;
    node->TurnAround(Subject(), way::up, degrees);
    Player->SetStageRotation(Quaternion::About(way::up, degrees) * Player->StageRotation());
}

// It looks after a player who falls, but does not dive under the track.
Vec3 ThreeWayQCameraController::Subject() const {
    constexpr float lowest = -2;
    const Vec3 player = Player->StagePosition();
    return {player.x, std::max(player.y, lowest), player.z};
}

// From a side lane it looks across the track.
Vec3 ThreeWayQCameraController::Offset() const { return DISPLACEMENT_VECTOR * Vec3{static_cast<float>(-_lane), 1, 1}; }

Quaternion ThreeWayQCameraController::Aim() const {
    return Quaternion::Looking(Subject() + targetLookOffset - Vec3{0.7f * Offset().x, 0, 0} - node->StagePosition());
}

void ThreeWayQCameraController::Shake() {
    const Vec3 strength{Random::Between(0, 1), Random::Between(0, 1), Random::Between(0, 1)};
    Animate().Append(Engine::Shake<&Node::LocalPosition, &Node::SetLocalPosition>(*node, strength, 0.5f));
}

}  // namespace Kelmo::Runner
