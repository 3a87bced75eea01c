// What an element does when it has nothing to do: it stands about, and strolls.
#pragma once

#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class IdleBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    IdleBehaviour() : ElementBehaviour(EBehaviourId::Idle, EBehaviourType::Idle) {}

private:
    void StartBehaviour() override;
    void OnBehaviourStopped() override;
};

class IdleMovingBehaviour : public ElementBehaviourWith<IIdleExplorationModel> {
    DESCRIBED
public:
    IdleMovingBehaviour() : ElementBehaviourWith(EBehaviourId::IdleMoving, EBehaviourType::Idle) {}

private:
    bool IsSomethingBrought() const;
    void StartBehaviour() override;
    void OnBehaviourStopped() override;
};

}  // namespace Kelmo::Junior
