// Picking things up, putting them on, and bringing them back.
#pragma once

#include "junior/audio/audio_clip_selector.h"
#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

// Takes what it comes to, or what is dropped on it, and holds it until it is tapped.
class GrabBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    GrabBehaviour() : ElementBehaviour(EBehaviourId::Grab, EBehaviourType::Reflex, 2) {}

    Ref<ElementBehaviourManager> Target() const override;  // what it holds, also after the behaviour has ended
    void ForceClear(const ElementBehaviourManager& target);  // for whoever is about to take it out of the hand

private:
    void OnCreated() override;
    void OnDisabled() override { DropCurrentTarget(); }
    void HandleTargetInteraction(ElementBehaviourManager& newTarget);
    void StartBehaviour() override;
    void Grab(ElementBehaviourManager& target);
    void DropCurrentTargetOnTap();
    void DropCurrentTarget();

    std::string holdTransform;  // the name of a point
    std::string fallbackGrabAudio;
    Ref<Node> hand;
    Ref<ElementBehaviourManager> interactionTarget;
};

// Puts on what it comes to, or what is dropped on it. That stays until something else takes its place.
class WearBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    WearBehaviour() : ElementBehaviour(EBehaviourId::Wear, EBehaviourType::Reflex, 3) {}

    Ref<ElementBehaviourManager> Target() const override { return interactionTarget; }

private:
    void OnCreated() override;
    void OnDisabled() override { sounds->ResetSelector(); }
    void RegisterWearTargets(const IElementWearer&);
    void HandleTargetInteraction(ElementBehaviourManager& interactedElement);
    void StartBehaviour() override;

    std::vector<std::string> wearAudioClips;
    const Ref<AudioClipSelector> sounds = Make<AudioClipSelector>();
    std::map<std::string, Ref<Node>> wearTargets;  // by their names in lower case
    Ref<ElementBehaviourManager> interactionTarget;
};

// Runs to what has been thrown and brings it back; then both are happy.
class FetchBehaviour : public ElementBehaviourWith<IFetchModel>, public ITargetedBehaviour {
    DESCRIBED
public:
    FetchBehaviour() : ElementBehaviourWith(EBehaviourId::Fetch, EBehaviourType::Goal, 10) {}

    void RequestFetch(ElementBehaviourManager& thrownTarget, ElementBehaviourManager& thrower);  // unless it is busy
    Ref<ElementBehaviourManager> Target() const override { return currentFetchTarget; }

private:
    void StartBehaviour() override;
    void GrabFetchTarget();
    void WalkToThrower();
    void DropFetchedTarget();
    void OnBehaviourStopped() override;
    Ref<Node> Mouth() const;

    std::string holdTransform;  // the name of a point
    Ref<ElementBehaviourManager> currentFetchTarget, currentThrower;
};

class FetchActionController : public Service {
public:
    using Service::Service;

    bool TryFindFetcher(ElementBehaviourManager& thrownTarget, ElementBehaviourManager& thrower);  // the nearest
};

}  // namespace Kelmo::Junior
