#include "junior/world_behaviours/creation_behaviours.h"
#include "junior/actions/move_action_controller.h"
#include "junior/building/grid_controller.h"
#include "junior/components/power_controller.h"
#include "junior/elements/taps.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/world/area_controller.h"
#include "junior/world/camera_controller.h"

namespace Kelmo::Junior {

DESCRIBE(CreateAreaBehaviour, extends<ElementBehaviour>())
DESCRIBE(CreateElementFromGridBehaviour, extends<ElementBehaviour>(),
    action<&T::ToggleGridThroughBackpack, &T::CloseGrid>())

// ---- the next area ----

void CreateAreaBehaviour::OnCreated() {
    Use<PowerController>();  // it listens from its first use on
    Listen(Element().OnTargetInteracted, &CreateAreaBehaviour::TriggerTargetInteracted);
}

void CreateAreaBehaviour::TriggerTargetInteracted(ElementBehaviourManager& reached) {
    const ICreateArea* const creator = reached.Model().As<ICreateArea>();
    if (!creator || !creator->CanCreateArea || !Use<CuriosityController>().ThresholdReached()) return;
    target = reached;
    Request();
}

void CreateAreaBehaviour::StartBehaviour() {
    Use<AreaController>().StartAreaSelection();
    Listen(Use<TapController>().OnPositionTap, &CreateAreaBehaviour::SetTargetPosition);
    Listen(Use<TapController>().OnTap, &CreateAreaBehaviour::SetTarget);
}

void CreateAreaBehaviour::SetTargetPosition(Vec3 place) {
    Use<MoveActionController>().Execute({.Agent = Element(), .TargetPosition = place},
                                        Then(&CreateAreaBehaviour::StandStill));
}

void CreateAreaBehaviour::StandStill() { Use<StandingStillActionController>().Execute({.Agent = Element()}, nullptr); }

// The walk to a tap has heard of it first and waits for this to end; it is that one which walks to the tile.
void CreateAreaBehaviour::SetTarget(const Ref<IInteractableTarget>& tapped) {
    if (tapped.As<Component>()->node->LayerInEffect() != Layer("AreaSelection")) return;
    Use<StandingStillActionController>().Cancel(Element());
    Completed(Succeeded);
}

void CreateAreaBehaviour::OnBehaviourStopped() {
    Use<TapController>().OnPositionTap.Remove(*this);
    Use<TapController>().OnTap.Remove(*this);
    Use<CameraController>().ChangeCameraToPlayMode();
}

// ---- building ----

void CreateElementFromGridBehaviour::OnCreated() {
    Use<PowerController>();  // it listens from its first use on
    Listen(Use<GridController>().OnBackpackTapped, &CreateElementFromGridBehaviour::ToggleGridThroughBackpack);
}

void CreateElementFromGridBehaviour::ToggleGridThroughBackpack() {
    const bool canTapBackpack = !backpackTapSequence;
    if (!canTapBackpack) return;
    const GridController& grid = Use<GridController>();
    if (grid.IsGridOpen) {
        PauseBackpack();
        return CloseGrid();
    }
    const Ref<ElementBehaviour>& current = Element().CurrentBehaviour();
    const bool isChoosingArea = current && current->behaviour_id == EBehaviourId::CreateArea;
    if (!grid.IsGridDisabled && !isChoosingArea) Request();
}

void CreateElementFromGridBehaviour::PauseBackpack() {
    backpackTapSequence = Animate(EndsWhen::SwitchedOff).Wait(1.5f);
}

void CreateElementFromGridBehaviour::StartBehaviour() {
    if (Use<GridController>().IsGridDisabled) return Completed(Interrupted);
    PauseBackpack();
    const IIdleStandingModel* const stander = Element().Model().As<IIdleStandingModel>();
    if (stander && Element().Animator()) Element().Animator()->Play(stander->IdleStandingAnimationClip);
    Listen(Use<GridController>().OnElementCreated, &CreateElementFromGridBehaviour::SuccessfullyCreatedElement);
    Use<GridController>().EnableGridAndBuildMode();
}

void CreateElementFromGridBehaviour::SuccessfullyCreatedElement(ElementBehaviourManager& created) {
    target = created;
    Completed(Succeeded);
}

void CreateElementFromGridBehaviour::OnBehaviourStopped() {
    target = nullptr;
    Use<GridController>().OnElementCreated.Remove(*this);
    Use<GridController>().CloseGrid();
}

}  // namespace Kelmo::Junior
