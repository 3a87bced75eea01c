// The main character walks to where the child taps, round the water if need be, and interacts with what was tapped. A
// new tap starts it anew.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

class PlayerGuideBehaviour : public ElementBehaviourWith<IPlayerGuideModel>, public ITargetedBehaviour {
    DESCRIBED
public:
    PlayerGuideBehaviour() : ElementBehaviourWith(EBehaviourId::MoveOnTap, EBehaviourType::Goal, 10) {}

    Ref<ElementBehaviourManager> Target() const override { return target; }

private:
    void OnCreated() override;
    void SetTarget(const Ref<IInteractableTarget>&);
    void SetTargetPosition(Vec3);
    void StartBehaviour() override;
    void Walk();
    void TargetReached();  // also when there is no way there
    void OnBehaviourStopped() override;

    MoveEvent actionEvent;
    Ref<ElementBehaviourManager> target;
};

}  // namespace Kelmo::Junior
