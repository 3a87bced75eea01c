#include "junior/behaviours/player_guide_behaviour.h"
#include "junior/actions/move_action_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/main_character.h"
#include "junior/elements/taps.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

DESCRIBE(PlayerGuideBehaviour, extends<ElementBehaviour>())

void PlayerGuideBehaviour::OnCreated() {
    Listen(Use<TapController>().OnTap, &PlayerGuideBehaviour::SetTarget);
    Listen(Use<TapController>().OnPositionTap, &PlayerGuideBehaviour::SetTargetPosition);
}

void PlayerGuideBehaviour::SetTarget(const Ref<IInteractableTarget>& tapped) {
    actionEvent = {.Agent = Element(), .TargetInteractable = tapped};
    target = tapped.As<ElementBehaviourManager>();
    Request();
}

void PlayerGuideBehaviour::SetTargetPosition(Vec3 position) {
    actionEvent = {.Agent = Element(), .TargetPosition = position};
    target = nullptr;
    Request();
}

void PlayerGuideBehaviour::StartBehaviour() {
    if (const Ref<MainCharacter> character = node->Get<MainCharacter>()) character->FinishFall();
    Use<CameraController>().RequestCameraToPlayMode();
    actionEvent.AllowedGroundLayers = GroundAndSelectionLayers();
    Use<MoveActionController>().Execute(actionEvent, Then(&PlayerGuideBehaviour::TargetReached));
}

// What has been switched off meanwhile is not there to be met.
void PlayerGuideBehaviour::TargetReached() {
    const Ref<IInteractableTarget> reached = actionEvent.TargetInteractable;
    Completed(Succeeded);
    ComeIntoSight(Element());
    if (reached && reached.As<Component>()->IsRunning()) Element().InteractWith(*reached);
    target = nullptr;
}

void PlayerGuideBehaviour::OnBehaviourStopped() { Use<MoveActionController>().Cancel(Element()); }

}  // namespace Kelmo::Junior
