#include "junior/components/collectable_particle.h"
#include "core/utilities/extensions.h"
#include "junior/elements/main_character.h"

namespace Kelmo::Junior {

DESCRIBE(CollectableParticle, extends<Component>())

void CollectableParticle::OnEnabled() {
    DisableParticleCollider();
    pulseTween = Animate()
                     .Append(To<&Node::scale>(*node, {1.2f, 1.2f, 1.2f}, 0.8f, ease::InOutSine))
                     .Delay(1)
                     .Repeat(endless, Loop::BackAndForth);
}

void CollectableParticle::OnUpdate(float) {
    const bool wasTouched = std::exchange(isTouched, isCollectable && MainCharacter::IsTouching(*node));
    if (isTouched && !wasTouched) Collect();
}

void CollectableParticle::OnDisabled() { node->stage.jobs.CompleteTweens(this); }

void CollectableParticle::Collect() {
    const Ref<ElementBehaviourManager> element = node->Get<ElementBehaviourManager>();
    SafeKill(pulseTween);
    Animate().Append(element->ScaleTo(0, 0.8f, ease::InBack));
    element->PlaySound("junior/collect");
    Collected(*this, *element);
}

}  // namespace Kelmo::Junior
