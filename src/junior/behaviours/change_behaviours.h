// The behaviours after which an element is gone, or has made another one.
#pragma once

#include "junior/actions/break_action_controller.h"

namespace Kelmo::Junior {

// Breaks once in its life: when it is brought to a breaker, or lands badly.
class BreakBehaviour : public ElementBehaviour, public IBreakRequest {
    DESCRIBED
public:
    BreakBehaviour() : ElementBehaviour(EBehaviourId::Break, EBehaviourType::Reflex) {}

    void RequestBreak(ElementBehaviourManager& breaker) override;

private:
    bool HasToFinish() const override { return true; }
    void OnCreated() override;
    void HandleInteractedWith(ElementBehaviourManager& other);
    void StartBehaviour() override;
    void CompleteBreak() { Completed(Succeeded); }
    void OnBehaviourStopped() override { node->Destroy(); }
};

// Two of a kind become a third thing, where this one stands.
class MergeBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    MergeBehaviour() : ElementBehaviour(EBehaviourId::Merge, EBehaviourType::Reflex) {}

private:
    void OnCreated() override;
    void CheckMerge(ElementBehaviourManager& partner);
    void StartBehaviour() override;
    void OnBehaviourStopped() override;

    EElementId targetElementId = EElementId::None;
    Ref<ElementBehaviourManager> interactedElement;
};

// The elements of which a world has only one: a transformation takes the one that is there.
class TransformController : public Service {
public:
    using Service::Service;

    bool isUniqueElement(EElementId id) const { return std::ranges::count(uniqueElements, id) > 0; }

    std::vector<EElementId> uniqueElements{EElementId::SnowCloud, EElementId::Shovel};
};

// Turns into another element when one of its own behaviours has ended, however that was.
class TransformBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    TransformBehaviour() : ElementBehaviour(EBehaviourId::Transform, EBehaviourType::Reflex) {}

    Event<EElementId> OnTransformRequested;  // for others to raise

private:
    bool HasToFinish() const override { return true; }
    void OnCreated() override;
    void TriggeringBehaviourCompleted(ElementBehaviour&, EBehaviourCompletedEvent);
    void HandleTransformRequest(EElementId);
    void StartBehaviour() override;
    void OnBehaviourStopped() override;
    Ref<ElementBehaviourManager> FindOrCreateSuccessor() const;

    EBehaviourId triggeringBehaviourId{};
    EElementId targetElementId = EElementId::None;
    EElementId targetId = EElementId::None;  // of the pending one
    Ref<ElementBehaviourManager> successor;
    Ref<Sequence> transformSequence;
};

// Lets an element hop out of this one whenever one of its own behaviours has ended.
class CreateElementFromElementBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    CreateElementFromElementBehaviour()
        : ElementBehaviour(EBehaviourId::CreateElementFromElement, EBehaviourType::Goal) {}

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void TriggeringBehaviourCompleted(ElementBehaviour&, EBehaviourCompletedEvent) { Request(); }
    void StartBehaviour() override;
    Vec3 LandingPlace() const;

    const ICreateElement* createElementModel = nullptr;
    Ref<ElementBehaviour> listenedToBehaviour;
};

}  // namespace Kelmo::Junior
