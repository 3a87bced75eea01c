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
    Walk();
}

void PlayerGuideBehaviour::Walk() {
    MoveActionController& legs = Use<MoveActionController>();
    const Ref<Component> thing = actionEvent.TargetInteractable.As<Component>();
    const Vec3 goal = thing ? thing->node->StagePosition() : actionEvent.TargetPosition.value_or(Element().Position());
    if (const std::optional<Vec3> turn = legs.NextTurn(Element().Position(), OnTheGround(goal)))
        legs.Execute({.Agent = Element(), .TargetPosition = turn}, Then(&PlayerGuideBehaviour::Walk));
    else
        legs.Execute(actionEvent, Then(&PlayerGuideBehaviour::TargetReached));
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
