// The camera that looks at the targets and turns with the pull, and the ball that leaves from before it.
#pragma once

#include "minigames/catapult/game/slingshot.h"

namespace Kelmo::Catapult {

// One dot of the beam that shows the way of the ball.
class CatapultAimSphere : public Component {
    DESCRIBED
public:
    void SetColorByIndex(float index, int amount);
    void Cleanup() { node->Destroy(); }

private:
    Color startColor, endColor;
};

class CatapultProjectileShooter : public Component {
    DESCRIBED
public:
    void SetPlayer(const Ref<CatapultPlayer>& player) { catapultPlayer = player; }
    const Ref<CatapultPlayer>& GetCatapultPlayer() const { return catapultPlayer; }

    void EnableAimBeam();
    void HideAimBeam();
    void Shoot(Node& parent);

    Quaternion GetMouseRotation() const;
    Vec3 LaunchVelocity() const;

private:
    static constexpr Vec3 projectileForce{0, 2, 8};
    static constexpr float mouseXAimMultiplier = 40;  // degrees across the screen
    static constexpr int aimBeamPrecision = 10;       // dots
    static constexpr int step = 10;                   // of the physics, from dot to dot

    void OnCreated() override { cam = node->Get<WorldCamera>(); }
    void OnLateUpdate(float) override;

    void InstantiateSpheres(Node& parent);
    void DrawBeam();
    void MarkEnd(const std::vector<Vec3>& path);
    Vec3 LaunchPoint() const { return cam->ScreenToWorld(catapultPlayer->InitProjectilePositionOnScreen()); }

    std::string projectileTemplate, aimSphereTemplate, aimMarkTemplate;
    float usualHeight = 2.6f;  // of a camera from which the ball needs no correction
    Ref<WorldCamera> cam;
    Ref<CatapultPlayer> catapultPlayer;
    std::vector<Ref<CatapultAimSphere>> aimSphereList;
    Ref<Node> aimMark;        // where the ball will hit
    int animatorIndex = 0;  // steps by which the dots have crept on
};

// Pulling down looks up, pulling to the right looks left.
class CatapultWorldCamera : public BehaviourV2 {
    DESCRIBED
public:
    void SetEnabledMovement(bool on) { movementEnabled = on; }
    void MoveCameraBackToOrigin();
    void UpdateCameraCatapultMove();
    const Quaternion& Aim() const { return aim; }

private:
    static constexpr Vec2 maxMoveDelta{200, 150};  // degrees of pitch over the screen's height, of yaw over its width

    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate(float) override;

    float aimPitch = 1, viewPitch = 1;  // how far each goes up with the pull
    Ref<WorldCamera> cam;
    Ref<CatapultProjectileShooter> projectileShooter;
    Quaternion rotationOrigin, aim;
    Ref<Sequence> wayBack;
    std::optional<Vec2> refPointViewportOnFirstTouch;
    bool movementEnabled = true;
};

}  // namespace Kelmo::Catapult
