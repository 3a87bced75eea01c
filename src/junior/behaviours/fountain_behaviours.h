// Two ways to send out particles: for the eye, and as stars to collect.
#pragma once

#include "junior/components/collectable_particle.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

// A visit of the main character sets it going: for a while, or for good. One that is going already gives a burst.
class ActivateFountainBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    ActivateFountainBehaviour() : ElementBehaviour(EBehaviourId::Fountain, EBehaviourType::Goal) {}

private:
    void OnCreated() override;
    void HandleInteraction(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    Routine WaitForParticles();
    void SwitchOn(bool);
    ParticleEffect& Effect();

    std::string particles;  // the template of the effect
    std::string point;      // where it comes from; without one, the middle of the picture
    IEmitParticles* particleEmitter = nullptr;
    Ref<ParticleEffect> effect;
};

// In a completed world, a tap on Mivo scatters stars, which fly back to it as the main character walks over them.
class CollectParticlesBehaviour : public ElementBehaviourWith<ICollectParticle> {
    DESCRIBED
public:
    CollectParticlesBehaviour() : ElementBehaviourWith(EBehaviourId::ParticleCollection, EBehaviourType::Goal, 1) {}

private:
    void OnCreated() override { Start(OfferInFirstFrame(), EndsWhen::Destroyed); }
    Routine OfferInFirstFrame();
    void RequestBehavior() { Request(); }
    void StartBehaviour() override;
    void LetParticlesBeCollected();
    void OnParticleCollected(CollectableParticle&, ElementBehaviourManager&);
    void CountParticle();
    void OnBehaviourStopped() override;

    std::string pivot;  // the point that they fly to
    int amountNeededToCompleteBehaviour = 0, amountCollected = 0;
    std::vector<Ref<ElementBehaviourManager>> particles;  // that are still out
};

}  // namespace Kelmo::Junior
