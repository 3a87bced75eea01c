// A star of a completed world, which pulses until the main character walks over it.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class CollectableParticle : public JuniorComponent {
    DESCRIBED
public:
    void EnableParticleCollider() { isCollectable = true; }
    void DisableParticleCollider() { isCollectable = false; }

    Event<CollectableParticle&, ElementBehaviourManager&> Collected;  // at each contact

private:
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;
    void Collect();

    bool isCollectable = false;
    bool isTouched = false;
    Ref<Sequence> pulseTween;
};

}  // namespace Kelmo::Junior
