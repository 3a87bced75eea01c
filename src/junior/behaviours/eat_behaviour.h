// Eats food that it comes to or that is brought to it, and is happy afterwards.
#pragma once

#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class EatBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    EatBehaviour() : ElementBehaviour(EBehaviourId::Eat, EBehaviourType::Reflex, 4) {}

    static bool CanEatEatable(const IEater&, const ElementModel& food);
    Ref<ElementBehaviourManager> Target() const override { return interactionTarget; }

private:
    void OnCreated() override;
    void OnDisabled() override;
    bool HasToFinish() const override;
    void HandleTargetInteraction(ElementBehaviourManager& other);
    bool IsAlreadyEating(const ElementBehaviourManager& other) const;  // something else
    void StartBehaviour() override;
    void CompleteBehaviour();
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> requestTarget, interactionTarget;
};

}  // namespace Kelmo::Junior
