#include "engine/animation/particle_helpers.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(ParticleWarmer, property<&T::warmUpTime>())
DESCRIBE(ParticleCloner, property<&T::target>())

void ParticleWarmer::OnEnabled() {
    constexpr float step = 0.1f;
    ParticleSystem& emitter = *node->Get<ParticleSystem>();
    emitter.Play();
    for (float time = 0; time < warmUpTime; time += step) emitter.Advance(step);
}

}  // namespace Engine
