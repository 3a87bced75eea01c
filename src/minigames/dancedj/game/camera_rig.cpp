#include "minigames/dancedj/game/camera_rig.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"
#include "minigames/dancedj/game/record.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(FrustrumInfo)
DESCRIBE(BounceBoundingController, property<&T::frustrumInfo>())
DESCRIBE(BoundingEdge, property<&T::bounceOrientation>())
DESCRIBE(CameraMoveController,
    property<&T::startIntensity, &T::bounceFrequency, &T::intensityReduction, &T::boundingController>(),
    property<&T::startPosition, &T::twoAnswerDestination, &T::threeAnswerDestination, &T::fourAnswerDestination>(),
    property<&T::leastWidth>())

Rect FrustrumInfo::CalculatePositions(float z) const {
    const WorldCamera& camera = *node->Get<WorldCamera>();
    const Vec3 eye = node->StagePosition();
    const Vec2 half = Vec2{camera.Aspect(), 1} * ((z - eye.z) * std::tan(Radians(camera.fieldOfView / 2)));
    return {eye.Flat() - half, eye.Flat() + half};
}

// ---- the walls ----

// At the depth of their parent, which is that at which records are dragged.
void BounceBoundingController::CalculatePositions() {
    const Rect view = frustrumInfo->CalculatePositions(node->depth);
    const std::vector<Ref<Node>>& walls = node->Children();
    Node &boundLeft = *walls.at(0), &boundRight = *walls.at(1), &boundTop = *walls.at(2), &boundBot = *walls.at(3);
    boundLeft.position = {view.min.x - boundLeft.scale.x / 2, view.Centre().y};
    boundRight.position = {view.max.x + boundRight.scale.x / 2, view.Centre().y};
    boundTop.position = {view.Centre().x, view.max.y + boundTop.scale.y / 2};
    boundBot.position = {view.Centre().x, view.min.y - boundBot.scale.y / 2};
}

void BounceBoundingController::EnableAllBounds() {
    CalculatePositions();
    for (const Ref<Node>& wall : node->Children()) wall->SetActive(true);
}

void BounceBoundingController::DisableAllBounds() {
    for (const Ref<Node>& wall : node->Children()) wall->SetActive(false);
}

void BoundingEdge::OnContactBegin(const Contact& contact) {
    const Ref<VinylMover> record = contact.other->node->Get<VinylMover>();
    if (record && record->CanScreenShake())
        World::Of(*node)->MainCamera()->node->Get<CameraMoveController>()->BounceCamera(bounceOrientation);
}

// ---- the camera ----

void CameraMoveController::OnEnabled() {
    node->SetLocalPosition(prebouncePos = startPosition);
    currentIntensity = 0;
}

void CameraMoveController::StartMoveCameraDownwards(std::size_t answers) {
    const Vec3 destination = answers == 2   ? twoAnswerDestination
                             : answers == 4 ? fourAnswerDestination
                                            : threeAnswerDestination;
    SafeKill(startSequence);
    startSequence = Animate(EndsWhen::SwitchedOff)
        .Wait(0.5f)
        .Append(To<&CameraMoveController::prebouncePos>(*this, destination, 1))
        .Call([this] { boundingController->CalculatePositions(); });
}

void CameraMoveController::MoveCameraUpwards() {
    SafeKill(startSequence);
    startSequence = Animate(EndsWhen::SwitchedOff);
    startSequence->Append(To<&CameraMoveController::prebouncePos>(*this, startPosition, 1));
}

void CameraMoveController::BounceCamera(Vec3 orientation) {
    if (currentIntensity > 0) return;
    currentIntensity = startIntensity;
    currBounceOrientation = orientation;
}

float CameraMoveController::Depth() const {
    const WorldCamera& camera = *node->Get<WorldCamera>();
    return std::min(prebouncePos.z, -leastWidth / 2 / (std::tan(Radians(camera.fieldOfView / 2)) * camera.Aspect()));
}

void CameraMoveController::OnLateUpdate(float seconds) {
    const auto swing = static_cast<float>(std::cos(node->stage.clock.game * bounceFrequency));
    node->SetLocalPosition(prebouncePos + currBounceOrientation * (currentIntensity * swing));
    node->depth = Depth();
    currentIntensity = std::max(0.0f, currentIntensity - intensityReduction * seconds);
}

}  // namespace Kelmo::App::DanceDJ
