/*
 * Picks the virtual camera of the current mode by priority and works out where special rigs stand.
 * CameraManager collects the rigs when it is created, activates the first one at the start and
 * then answers mode requests. The overviews move their rigs back until what has to be seen fits,
 * using the camera that CameraManager has put into the WorldReferenceController.
 */
#include "junior/camera/camera_manager.h"
#include "engine/scene/setting.h"
#include "junior/games/learning_game_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(CameraModeBinding, extends<Component>(), property<&T::Mode>())
DESCRIBE(CameraManager, extends<Component>(), child<&T::camera>("eye"), property<&T::farther>())
DESCRIBE(CameraTarget, extends<Component>(), property<&T::share>())
DESCRIBE(LockCamera, extends<Component>(), property<&T::m_ZPosition, &T::m_YPosition>())
DESCRIBE(RoomOverview, extends<Component>(), property<&T::width>())
DESCRIBE(IslandOverview, extends<Component>())

void CameraManager::OnCreated() {
    Use<WorldReferenceController>().Camera = camera;
    for (const Ref<CameraModeBinding>& binding : node->GetAllBelow<CameraModeBinding>()) AddRig(*binding);
}

void CameraManager::AddRig(const CameraModeBinding& binding) {
    const auto virtualCamera = binding.node->Get<VirtualCamera>();
    const auto composer = binding.node->Get<PositionComposer>();
    if (!virtualCamera) return;
    if (!composer) return Log().Error("Could not find position composer for {0}", binding.Mode);
    // Kept as the base, so that Activate can scale it afresh each time: 10 with `farther` at 1.2
    // gives 12.
    cameraMap[binding.Mode] = {virtualCamera, composer, composer->cameraDistance * farther};
}

void CameraManager::OnEnabled() {
    Use<CameraController>().OnCameraModeTransitionRequested.Add(WhileOn(), [this](CameraModes to) { ChangeMode(to); });
    Use<LearningGameController>().OnStartGame.Add(WhileOn(), [this] { ShowWorldBehindGame(false); });
    Use<LearningGameController>().OnExitGame.Add(WhileOn(), [this](bool) { ShowWorldBehindGame(true); });
}

void CameraManager::OnStarted() {
    const Ref<WorldModel> world = Use<WorldReferenceController>().CurrentWorld;
    Log().Info("Current world type: {0}", world ? NameOf(world->WorldType()) : "");
    // Having no world counts as being in the cinema.
    const bool isCinema = !world || world->WorldType() == EWorldType::cinema;
    Use<CameraController>().SetCurrentCameraMode(isCinema ? CameraModes::MivoHouse : CameraModes::PlayMode);
    // ChangeMode ignores a request for the mode that is already current, so the first rig needs
    // this call.
    if (cameraMap.contains(currentMode)) Activate(cameraMap.at(currentMode), true);
}

void CameraManager::ChangeMode(CameraModes mode) {
    const auto rig = cameraMap.find(mode);
    if (rig == cameraMap.end() || mode == currentMode) return;
    // Comes before Activate, which reports this mode.
    currentMode = mode;
    // These two modes take a new target at each change; the other rigs keep what they follow.
    if (mode == CameraModes::SignpostMode || mode == CameraModes::FocusOnElementMode) {
        rig->second.VirtualCamera->follow = Use<CameraController>().Target();
        rig->second.PositionComposer->Snap();
    }
    Activate(rig->second, false);
}

void CameraManager::Activate(const CameraRig& chosen, bool instant) {
    // Compares addresses: `chosen` must be the entry in cameraMap, as a copy would leave all rigs
    // at 0.
    for (const auto& [mode, rig] : cameraMap) rig.VirtualCamera->priority = &rig == &chosen ? 1 : 0;
    const WorldReferenceController& references = Use<WorldReferenceController>();
    // A base of 12 and a coefficient of 1.5 give 18; in the cinema the rig's distance is left as
    // it is.
    if (!references.IsIn(EWorldType::cinema))
        chosen.PositionComposer->cameraDistance = chosen.BaseCameraDistance * references.DPICoefficient();
    Use<CameraController>().NotifyRotation({currentMode, chosen.VirtualCamera->node->rotation, instant});
}

// The matching game covers the world; the combination game leaves the camera alone.
void CameraManager::ShowWorldBehindGame(bool shown) {
    if (Use<LearningGameController>().CurrentLearningGameType() == ELearningGameType::matching_game)
        camera->node->SetActive(shown);
}

// ---- where rigs stand ----

void CameraTarget::OnLateUpdate(float) {
    // With a share of 0.5, a character at (4, 3, 6) puts the target at (2, 0, 3).
    if (const Ref<Node> character = Use<WorldReferenceController>().MainCharacter)
        node->SetLocalPosition(character->StagePosition() * Vec3{share, 0, share});
}

void LockCamera::AfterBody(Vec3& place) { place = {place.x, m_YPosition, m_ZPosition}; }

void RoomOverview::AfterBody(Vec3& place) {
    const Ref<WorldCamera> camera = Use<WorldReferenceController>().Camera;
    if (!camera) return;
    // A width of 16 at aspect 1 gives 8, and with 90 degrees of view the distance is 8 too. If the
    // composer's distance is 6, the rig goes 2 back; at aspect 2 it would need only 4 and stays.
    const float halfHeight = width / camera->Aspect() / 2;
    const float distance = halfHeight / std::tan(Radians(node->Get<VirtualCamera>()->fieldOfView / 2));
    place = place - node->Forward() * std::max(0.0f, distance - node->Get<PositionComposer>()->cameraDistance);
}

void IslandOverview::AfterBody(Vec3& place) {
    constexpr float margin = 4.4f;  // round the middle of a field
    const std::vector<HexCoord> fields = Use<AreaController>().GetAllNeighborHexes();
    const Ref<WorldCamera> camera = Use<WorldReferenceController>().Camera;
    if (fields.empty() || !camera) return;

    Bounds3 board;
    for (const HexCoord field : fields) board.Include(field.ToWorldPosition(AreaController::HexSize));
    // Turns stage directions into the rig's own: x to the side, y up, z into the depth.
    const Quaternion toView = node->StageRotation().Inverse();
    const float rise = std::tan(Radians(node->Get<VirtualCamera>()->fieldOfView / 2));
    float distance = node->Get<PositionComposer>()->cameraDistance;
    for (const HexCoord field : fields) {
        const Vec3 seen = toView * (field.ToWorldPosition(AreaController::HexSize) - board.Centre());
        const float halfHeight = std::max((std::abs(seen.x) + margin) / camera->Aspect(), std::abs(seen.y) + margin);
        // A field deeper in the view needs less distance. With a half height of 12 and a rise of
        // 0.5, one at z = 3 asks for 21 and one at z = -3 for 27; the largest wins.
        distance = std::max(distance, halfHeight / rise - seen.z);
    }
    place = board.Centre() - node->Forward() * distance;
}

}  // namespace Kelmo::Junior
