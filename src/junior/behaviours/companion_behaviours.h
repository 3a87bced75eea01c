// Creatures keep the main character company.
#pragma once

#include "junior/actions/enter_home_controller.h"

namespace Kelmo::Junior {

// Follows from one tap to the next.
class FollowBehaviour : public ElementBehaviourWith<IFollowModel>, public ITargetedBehaviour {
    DESCRIBED
public:
    FollowBehaviour() : ElementBehaviourWith(EBehaviourId::Follow, EBehaviourType::Goal) {}

    Ref<ElementBehaviourManager> Target() const override { return currentTarget; }

    Event<ElementBehaviourManager&> OnFollowStarted, OnFollowStopped;  // with whom it follows

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void RequestFollow();
    void StartBehaviour() override;
    void CancelBehaviourOnTap() { Completed(Interrupted); }
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> currentTarget;
};

// While it follows, it goes into any free shelter that the main character comes to.
class EnterHomeBehaviour : public ElementBehaviourWith<IFollowModel>, public ITargetedBehaviour {
    DESCRIBED
public:
    EnterHomeBehaviour() : ElementBehaviourWith(EBehaviourId::EnterHome, EBehaviourType::Goal, 1) {}

    Ref<ElementBehaviourManager> Target() const override { return target; }

private:
    void OnCreated() override;
    void HandleOnFollowStarted(ElementBehaviourManager& followedElement);
    void HandleOnFollowStopped(ElementBehaviourManager& followedElement);
    void HandleOnTargetInteracted(ElementBehaviourManager& targetManager);
    void StartBehaviour() override;
    void HomeEntered() { Completed(Succeeded); }
    void OnEnteringCancelled() { Completed(Interrupted); }
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> requestTarget, target;
    Ref<EnterHomeOccupancy> enterHomeOccupancy;
};

// Comes along unasked whenever it has been left out of sight.
class StalkingBehaviour : public ElementBehaviourWith<IFollowModel> {
    DESCRIBED
public:
    StalkingBehaviour() : ElementBehaviourWith(EBehaviourId::Stalking, EBehaviourType::Goal) {}

    void GiveWay() { Completed(Interrupted); }

private:
    void OnCreated() override;
    void OnEnabled() override { Start(LookInNextFrame()); }
    Routine LookInNextFrame();
    void RequestStalking();
    void StartBehaviour() override;
    void HasComeAlong();
    void OnBehaviourStopped() override;
};

}  // namespace Kelmo::Junior
