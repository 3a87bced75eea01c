#include "junior/behaviours/fountain_behaviours.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(ActivateFountainBehaviour, extends<ElementBehaviour>(), json<&T::particles, &T::point>())
DESCRIBE(CollectParticlesBehaviour, extends<ElementBehaviour>(), json<&T::pivot>())

// ---- fountains ----

void ActivateFountainBehaviour::OnCreated() {
    particleEmitter = Element().Model().As<IEmitParticles>();
    if (particleEmitter) Listen(Element().OnInteractedWith, &ActivateFountainBehaviour::HandleInteraction);
}

void ActivateFountainBehaviour::HandleInteraction(ElementBehaviourManager& interactor) {
    if (interactor.Model().IsRelatedToOrIs(EElementId::MainCharacter)) Request();
}

ParticleEffect& ActivateFountainBehaviour::Effect() {
    if (effect) return *effect;
    const ElementLook& look = Element().Look();
    effect = ParticleEffect::AddTo(point.empty() ? *look.picture : *look.Point(point), particles);
    if (point.empty()) effect->node->position = look.Record().bounds.Centre();
    effect->node->drawOrder = ElementLook::inFront;
    return *effect;
}

void ActivateFountainBehaviour::StartBehaviour() {
    if (particleEmitter->IsOn) {
        Effect().Emit(particleEmitter->BurstAmount);
        return Completed(Succeeded);
    }
    SwitchOn(true);
    Effect().loops = particleEmitter->IsInfinite;
    Effect().Play();
    if (particleEmitter->IsInfinite) return Completed(Succeeded);
    Start(WaitForParticles());
}

// Goes on when the behaviour is stopped.
Routine ActivateFountainBehaviour::WaitForParticles() {
    co_await Until([this] { return !Effect().IsAlive(); });
    SwitchOn(false);
    Completed(Succeeded);
}

void ActivateFountainBehaviour::SwitchOn(bool on) {
    particleEmitter->IsOn = on;
    for (const std::string atWork : {"on", "open", "empty"})
        if (Element().Look().HasState(atWork)) Element().Look().ShowState(on ? atWork : "");
}

// ---- stars ----

Routine CollectParticlesBehaviour::OfferInFirstFrame() {
    co_await NextFrame();
    if (Use<WorldReferenceController>().isWorldCompleted)
        Element().Taps().PushTapHandler<&CollectParticlesBehaviour::RequestBehavior>(*this);
}

void CollectParticlesBehaviour::StartBehaviour() {
    if (!Model()) return Completed(Interrupted);
    Element().Taps().RemoveTapHandler<&CollectParticlesBehaviour::RequestBehavior>(*this);
    node->Get<UprightCollider>()->SetEnabled(false);

    ElementMapperController& elements = Use<ElementMapperController>();
    const ElementTemplate* const star = elements.GetTemplateByElementId(Model()->ParticleElementID);
    amountNeededToCompleteBehaviour = Model()->ParticleAmount;
    amountCollected = 0;
    particles.clear();
    for (int i = 0; i < amountNeededToCompleteBehaviour; ++i)
        particles.push_back(elements.CreateElementAtElement(star, Element().Position()));
    Animate(EndsWhen::SwitchedOff).Wait(1).Call([this] { LetParticlesBeCollected(); });
}

void CollectParticlesBehaviour::LetParticlesBeCollected() {
    for (const Ref<ElementBehaviourManager>& element : particles) {
        if (!element) continue;
        const Ref<CollectableParticle> particle = element->node->Get<CollectableParticle>();
        particle->EnableParticleCollider();
        Listen(particle->Collected, &CollectParticlesBehaviour::OnParticleCollected);
    }
}

void CollectParticlesBehaviour::OnParticleCollected(CollectableParticle& particle, ElementBehaviourManager& element) {
    if (std::erase(particles, Ref<ElementBehaviourManager>(element)) == 0) return;
    particle.Collected.Remove(*this);
    particle.DisableParticleCollider();
    Animate()
        .Append(element.MoveTo(Element().Look().Point(pivot)->StagePosition(), 1))
        .WhenDone([this, star = Ref<Node>(*element.node)] {
            if (star) star->Destroy();
            CountParticle();
        });
}

void CollectParticlesBehaviour::CountParticle() {
    if (++amountCollected != amountNeededToCompleteBehaviour) return;
    Completed(Succeeded);
    Element().Taps().PushTapHandler<&CollectParticlesBehaviour::RequestBehavior>(*this);
}

void CollectParticlesBehaviour::OnBehaviourStopped() {
    node->Get<UprightCollider>()->SetEnabled(true);
    Element().Taps().RemoveTapHandler<&CollectParticlesBehaviour::RequestBehavior>(*this);
}

}  // namespace Kelmo::Junior
