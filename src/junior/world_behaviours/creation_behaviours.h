// The main character makes the world grow. Spheres and blocks are hidden while either of these runs.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// Once the child has discovered enough, a visit to Mivo opens the choice of the next area. The tile that is tapped
// unlocks it by itself.
class CreateAreaBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    CreateAreaBehaviour() : ElementBehaviour(EBehaviourId::CreateArea, EBehaviourType::Reflex, 10) {}

    Ref<ElementBehaviourManager> Target() const override { return target; }

private:
    void OnCreated() override;
    void TriggerTargetInteracted(ElementBehaviourManager&);
    void StartBehaviour() override;
    void SetTargetPosition(Vec3);
    void StandStill();
    void SetTarget(const Ref<IInteractableTarget>&);
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> target;
};

// The build grid is open for as long as this runs. It succeeds when an element has been built.
class CreateElementFromGridBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    CreateElementFromGridBehaviour() : ElementBehaviour(EBehaviourId::CreateElement, EBehaviourType::Reflex) {}

    void ToggleGridThroughBackpack();
    void CloseGrid() { Completed(Interrupted); }
    Ref<ElementBehaviourManager> Target() const override { return target; }

private:
    bool HasToFinish() const override { return true; }  // a cheer must not close the grid, nor cost what was built
    bool WaitsForItsTurn() const override { return true; }
    void OnCreated() override;
    void PauseBackpack();
    void StartBehaviour() override;
    void SuccessfullyCreatedElement(ElementBehaviourManager& created);
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> target;
    Ref<Sequence> backpackTapSequence;  // while it runs, the backpack does not answer
};

}  // namespace Kelmo::Junior
