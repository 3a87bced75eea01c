#include "minigames/catapult/game/aiming.h"

#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/setting.h"
#include "engine/world/mesh_renderer.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::Catapult {

DESCRIBE(CatapultAimSphere, property<&T::startColor, &T::endColor>())
DESCRIBE(CatapultProjectileShooter,
    property<&T::projectileTemplate, &T::aimSphereTemplate, &T::aimMarkTemplate, &T::usualHeight>())
DESCRIBE(CatapultWorldCamera, property<&T::aimPitch, &T::viewPitch>())

void CatapultAimSphere::SetColorByIndex(float index, int amount) {
    const float share = std::clamp(index / static_cast<float>(amount), 0.0f, 1.0f);
    node->Get<MeshRenderer>()->color = Between(startColor, endColor, share);
}

// ---- the ball ----

void CatapultProjectileShooter::EnableAimBeam() {
    InstantiateSpheres(*catapultPlayer->node);
    Animate().Wait(0.05f).Call([this] { animatorIndex = (animatorIndex + 1) % step; }).Repeat();
}

void CatapultProjectileShooter::InstantiateSpheres(Node& parent) {
    aimSphereList.clear();
    for (int i = 0; i < aimBeamPrecision; ++i) {
        aimSphereList.push_back(node->stage.templates.Instantiate(aimSphereTemplate, parent)->Get<CatapultAimSphere>());
        aimSphereList.back()->SetColorByIndex(static_cast<float>(i), aimBeamPrecision);
    }
    aimMark = node->stage.templates.Instantiate(aimMarkTemplate, parent);
    HideAimBeam();
}

void CatapultProjectileShooter::HideAimBeam() {
    aimMark->SetActive(false);
    for (const Ref<CatapultAimSphere>& sphere : aimSphereList) sphere->node->SetActive(false);
}

Quaternion CatapultProjectileShooter::GetMouseRotation() const {
    const float across = std::clamp(cam->StageToViewport(node->stage.pointers.First().position).x, 0.0f, 1.0f);
    return Quaternion::FromEuler({0, mouseXAimMultiplier * (0.5f - across), 0});
}

// From a higher camera the ball flies lower, so that a pull leads to the same place.
Vec3 CatapultProjectileShooter::LaunchVelocity() const {
    constexpr float distance = 5;
    const float down = Degrees(std::atan((node->position.y - usualHeight) / distance));
    return GetMouseRotation() * node->Get<CatapultWorldCamera>()->Aim() * Quaternion::FromEuler({down, 0, 0}) *
           projectileForce;
}

void CatapultProjectileShooter::OnLateUpdate(float) {
    if (!catapultPlayer || !catapultPlayer->IsAiming()) return;
    catapultPlayer->Turn(GetMouseRotation());
    DrawBeam();
}

// Step by step, as the physics will move the ball.
void CatapultProjectileShooter::DrawBeam() {
    constexpr float drag = 0.3f, seconds = Simulation::step;
    const Vec3 gravity = Physics::Of(*node)->Gravity();
    Vec3 place = LaunchPoint(), velocity = LaunchVelocity();
    std::vector<Vec3> path;
    for (int i = 0; i < aimBeamPrecision * step; ++i) {
        if (i % step == animatorIndex) {
            Node& dot = *aimSphereList[i / step]->node;
            dot.SetActive(true);
            dot.SetStagePosition(place);
        }
        path.push_back(place);
        velocity = (velocity + gravity * seconds) * (1 - drag * seconds);
        place = place + velocity * seconds;
    }
    MarkEnd(path);
}

// On the first thing that the ball touches, which may be beside its way. The dots end there, too.
void CatapultProjectileShooter::MarkEnd(const std::vector<Vec3>& path) {
    constexpr float ballRadius = 0.108f;
    std::size_t seen = 0;
    std::optional<Hit> end;
    while (!end && ++seen < path.size()) {
        const Vec3 way = path[seen] - path[seen - 1];
        end = Physics::Of(*node)->SphereCast({path[seen - 1], way.Normalized()}, ballRadius, way.Length());
    }
    for (std::size_t i = 0; i < aimSphereList.size(); ++i) {
        const float size = i * step < seen ? 1 : 0;
        aimSphereList[i]->node->scale = {size, size, size};
    }
    aimMark->SetActive(end.has_value());
    if (!end) return;
    aimMark->SetStagePosition(end->point + end->normal * 0.05f);
    aimMark->LookAt(node->StagePosition());
}

void CatapultProjectileShooter::Shoot(Node& parent) {
    node->Get<CatapultWorldCamera>()->UpdateCameraCatapultMove();  // the finger has moved until it let go
    const Ref<Node> ball = node->stage.templates.Instantiate(projectileTemplate, parent);
    ball->SetStagePosition(LaunchPoint());
    ball->Get<Rigidbody>()->SetVelocity(LaunchVelocity());
    node->Get<CatapultWorldCamera>()->SetEnabledMovement(false);
    HideAimBeam();
}

// ---- the camera ----

void CatapultWorldCamera::AfterAwake() {
    cam = node->Get<WorldCamera>();
    projectileShooter = node->Get<CatapultProjectileShooter>();
    rotationOrigin = aim = node->StageRotation();
}

void CatapultWorldCamera::OnEnabled() { node->stage.Shared<CameraStack>().Insert(1, *cam); }
void CatapultWorldCamera::OnDisabled() { node->stage.Shared<CameraStack>().Remove(cam); }

void CatapultWorldCamera::OnUpdate(float) {
    const Ref<CatapultPlayer>& player = projectileShooter->GetCatapultPlayer();
    if (movementEnabled && player && player->IsAiming()) UpdateCameraCatapultMove();
}

void CatapultWorldCamera::UpdateCameraCatapultMove() {
    const Pointer& pointer = node->stage.pointers.First();
    if (!refPointViewportOnFirstTouch) {
        SafeKill(wayBack);
        refPointViewportOnFirstTouch = cam->StageToViewport(pointer.pressedAt);
    }
    const Vec2 first = *refPointViewportOnFirstTouch, now = cam->StageToViewport(pointer.position);
    const float reach = CatapultPlayer::Reach(node->stage);
    const float up = std::clamp(now.y, std::max(first.y - reach, 0.0f), std::min(first.y + 0.7f, 1.0f)) - first.y;
    const Vec3 turn{up * maxMoveDelta.x * uprightReach / reach, (first.x - now.x) * maxMoveDelta.y, 0};
    aim = Quaternion::FromEuler(rotationOrigin.Euler() + turn * Vec3{aimPitch, 1, 1});
    node->SetStageRotation(Quaternion::FromEuler(rotationOrigin.Euler() + turn * Vec3{viewPitch, 1, 1}));
}

void CatapultWorldCamera::MoveCameraBackToOrigin() {
    if (!std::exchange(refPointViewportOnFirstTouch, std::nullopt)) return;
    aim = rotationOrigin;
    wayBack = Animate();
    wayBack->Append(To<&Node::StageRotation, &Node::SetStageRotation>(*node, rotationOrigin, 0.4f));
}

}  // namespace Kelmo::Catapult
