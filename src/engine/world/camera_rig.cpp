#include "engine/world/camera_rig.h"
#include "engine/scene/setting.h"
#include "engine/world/running.h"
#include "engine/world/world_camera.h"

namespace Engine {

DESCRIBE(VirtualCamera, extends<Component>(), property<&T::priority, &T::fieldOfView, &T::follow>())
DESCRIBE(PositionComposer, extends<Component>(), property<&T::cameraDistance, &T::targetOffset, &T::damping>())
DESCRIBE(CameraDirector, extends<Component>(), property<&T::blendSeconds, &T::blendEase>())

// ---- one virtual camera ----

void VirtualCamera::OnEnabled() { node->stage.Shared<Running<VirtualCamera>>().Add(*this); }

void VirtualCamera::OnDisabled() { node->stage.Shared<Running<VirtualCamera>>().Remove(*this); }

void VirtualCamera::Move(float seconds) {
    const Ref<PositionComposer> composer = node->Get<PositionComposer>();
    const bool follows = follow && composer && composer->IsRunning();
    Vec3 place = follows ? composer->Place(*follow, seconds) : node->StagePosition();
    for (const Ref<Component>& component : node->Components())
        if (const auto extension = component.As<CameraExtension>(); extension && component->IsRunning())
            extension->AfterBody(place);
    node->SetStagePosition(place);
}

Vec3 PositionComposer::Place(const Node& target, float seconds) {
    const Quaternion rotation = node->StageRotation();
    const Vec3 goal = target.StagePosition() + targetOffset - rotation * way::forward * cameraDistance;
    if (!std::exchange(isPlaced, true)) {
        velocity = {};
        return place = goal;
    }
    Vec3 behind = rotation.Inverse() * (place - goal);
    for (const auto axis : {&Vec3::x, &Vec3::y, &Vec3::z})
        behind.*axis = SmoothDamp(behind.*axis, 0, velocity.*axis, damping.*axis, seconds);
    return place = goal + rotation * behind;
}

// ---- the choice among them ----

void CameraDirector::Cut() {
    live = nullptr;
    OnLateUpdate(0);
}

// A blend begins where the camera is, so that one which interrupts another does not jump.
void CameraDirector::OnLateUpdate(float seconds) {
    Ref<VirtualCamera> best;
    for (const Ref<VirtualCamera>& each : node->stage.Shared<Running<VirtualCamera>>().In(node->WorldNode())) {
        each->Move(seconds);
        if (!best || each->priority >= best->priority) best = each;
    }
    if (!best) return;
    WorldCamera& camera = *node->Get<WorldCamera>();
    if (best != live) {
        before = {node->StagePosition(), node->StageRotation(), camera.fieldOfView};
        blended = live.Remains() ? 0 : INFINITY;
        live = best;
    }
    blended += seconds;
    const float share = IsBlending() ? blendEase(blended / blendSeconds) : 1;
    node->SetStagePosition(Between(before.place, live->node->StagePosition(), share));
    node->SetStageRotation(Between(before.rotation, live->node->StageRotation(), share));
    camera.fieldOfView = Between(before.fieldOfView, live->fieldOfView, share);
}

}  // namespace Engine
