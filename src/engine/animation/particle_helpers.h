// Components that act on the particle system of their node.
#pragma once

#include "engine/animation/particle_system.h"

namespace Engine {

// Starts it as if it had been playing for a while, so that it is full from the first frame.
class ParticleWarmer : public Component {
    DESCRIBED
    void OnEnabled() override;

    float warmUpTime = 10;
};

// Another system shows the same particles, with a sprite of its own: their shadows, or their shine.
class ParticleCloner : public Component {
    DESCRIBED
    void OnStarted() override { target->Stop(); }
    void OnLateUpdate(float) override { target->particles = node->Get<ParticleSystem>()->particles; }

    Ref<ParticleSystem> target;
};

}  // namespace Engine
