// Chases the runner, circles it after a win and shakes at a hit.
#pragma once

#include "core/behaviour_v2.h"
#include "minigames/runner/game/runner_assets.h"

namespace Kelmo::Runner {

class ThreeWayQCameraController : public BehaviourV2 {
    DESCRIBED
public:
    void UpdateLane(int lane) { _lane = lane; }
    void SetPropOnEnd() { _isLevelEnded = true; }
    void Shake();

    Ref<WorldCamera> cam;

private:
    void AfterAwake() override { cam = node->Get<WorldCamera>(); }
    void OnEnabled() override;
    void OnUpdate(float seconds) override;

    void Follow(float seconds);
    void Circle(float seconds);
    Vec3 Subject() const;
    Vec3 Offset() const;
    Quaternion Aim() const;

    Ref<Node> Player;
    Ref<RunnerGameData> runnerGameData;
    float SmoothTimeZ = 30;    // sixtieths of a second
    float SmoothTimeX = 30;    // seconds
    Vec3 DISPLACEMENT_VECTOR;  // from a player in the left lane, which it looks past to the other side
    float DampingLookAt = 5;
    float OnWinAngleRotationSpeed = 8;
    Vec3 targetLookOffset{0, 5, 0};

    Vec3 velocity;
    int _lane = 0;
    bool _isLevelEnded = false;
};

}  // namespace Kelmo::Runner
